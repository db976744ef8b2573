// The end of the decoder's script: what the page asks for.
onmessage = function (event) {
  var wish = event.data;
  if (wish.file) {
    var path = '/game/' + wish.path;
    FS.mkdirTree(path.slice(0, path.lastIndexOf('/')));
    FS.writeFile(path, wish.file);
    Module['ccall']('open_tape', null, ['number', 'string', 'boolean'], [wish.tape, wish.path, wish.loop]);
    FS.unlink(path);
  } else if (wish.blocks) {
    Module['_wind_tape'](wish.tape, wish.blocks);
  } else {
    Module['_close_tape'](wish.tape);
  }
};
