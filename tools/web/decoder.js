// The end of the decoder's script: what the page asks for.
onmessage = function (event) {
  var wish = event.data, path = '/game/' + wish.path;
  if (wish.file) {
    FS.mkdirTree(path.slice(0, path.lastIndexOf('/')));
    FS.writeFile(path, wish.file);
  }
  if (wish.picture) Module['ccall']('read_picture', null, ['number', 'string'], [wish.picture, wish.path]);
  else if (wish.file) Module['ccall']('open_tape', null, ['number', 'string', 'boolean', 'number'], [wish.tape, wish.path, wish.loop, wish.from]);
  else if (wish.blocks) Module['_wind_tape'](wish.tape, wish.blocks);
  else Module['_close_tape'](wish.tape);
  if (wish.file) FS.unlink(path);
};
postMessage({});  // ready
