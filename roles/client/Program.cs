using Engine;
using Engine.Desktop;
using Game.DevTools;

var library = new Library(Library.FindContentFolder());
Gallery.Register(library);
var console = new MessageConsole();
using var window = new Window("Crossfray");
using var speaker = Speaker.Open(console);
using var world = new World(new Host { Screen = window, Speaker = speaker, Devices = new DesktopDevices(), Library = library, Console = console });
world.Create("Gallery").Add<Gallery>();
window.Run(world);
