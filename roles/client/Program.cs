using Engine;
using Engine.Desktop;

using var window = new Window("Crossfray");
using var world = new World(new Host { Screen = window });
window.Run(world);
