// Shows the site as any web space would.
//   node serve.js SITE [PORT]
'use strict';
const fs = require('fs');
const http = require('http');
const os = require('os');
const path = require('path');

const KINDS = { '.html': 'text/html', '.js': 'text/javascript', '.png': 'image/png', '.jpg': 'image/jpeg',
  '.webmanifest': 'application/manifest+json' };

function serve(site, port) {
  const root = path.resolve(site);
  const server = http.createServer((request, answer) => {
    let file;
    try {
      file = path.join(root, decodeURIComponent(new URL(request.url, 'http://here').pathname));
    } catch {
      return answer.writeHead(400).end();
    }
    if (file.endsWith(path.sep)) file += 'index.html';
    if (!file.startsWith(root + path.sep)) return answer.writeHead(404).end();
    fs.readFile(file, (fault, content) => {
      if (fault) return answer.writeHead(404).end();
      const kind = KINDS[path.extname(file)] ?? 'application/octet-stream';
      answer.writeHead(200, { 'content-type': kind, 'content-length': content.length }).end(content);
    });
  });
  return new Promise((done, fail) => {
    server.on('error', fail).listen(port, () => done(server));
  });
}
module.exports = { serve };

if (require.main === module) {
  const [site, port = '8000'] = process.argv.slice(2);
  serve(site, Number(port)).then(() => {
    const others = Object.values(os.networkInterfaces()).flat()
      .filter((address) => address.family === 'IPv4' && !address.internal);
    console.log(`Here:            http://localhost:${port}/`);
    for (const { address } of others) console.log(`In your network: http://${address}:${port}/`);
    console.log('Ctrl+C ends it.');
  }, (fault) => {
    console.error(fault.message);
    process.exitCode = 1;
  });
}
