using Engine;
using Engine.Desktop;
using Game.DevTools;

var library = new Library(Library.FindContentFolder());
Gallery.Register(library);
using var window = new Window("Crossfray");
using var world = new World(new Host { Screen = window, Library = library });
world.Create("Gallery").Add<Gallery>();
window.Run(world);
