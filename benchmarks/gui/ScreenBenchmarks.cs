/*
 * Times a dialog's life and a long list's scrolling, each in a world and stage of its own so that
 * neither weighs on the other. The constructor opens both worlds and runs each benchmark once, so
 * the first creation of the screens stays outside the measurements. Open registers the layouts,
 * and the controllers supply their values under the same names that the layouts show, such as
 * "text" or "score".
 */
using System.Numerics;
using BenchmarkDotNet.Attributes;
using Client;
using Engine;
using EngineCore.GuiSystem;
using Game.DevTools;

namespace Benchmarks.Gui;

/// <summary>What a screen costs: to be opened again out of its pool and closed, and to be scrolled with a list of 200 elements.</summary>
[MemoryDiagnoser, ShortRunJob]
public class ScreenBenchmarks
{
    const int Elements = 200;

    /// <summary>
    /// The same two descriptions register the layouts and open them later.
    /// </summary>
    static readonly ViewDescription _dialog = new("GUI/Benchmarks/Dialog");
    static readonly ViewDescription _list = new("GUI/Benchmarks/List");

    readonly World _world;
    readonly World _listWorld;
    readonly GuiStage _stage;
    readonly GuiStage _listStage;
    readonly ScrollView _view;
    float _position;

    public ScreenBenchmarks()
    {
        (_world, _stage) = Open();
        // Needs only the first world, and leaves it with the dialog created and closed once.
        OpenAndClose();
        (_listWorld, _listStage) = Open();
        _listStage.Screens.CreateDialog<ListController>(_list, ShowDialogOptions.DefaultScreenOption);
        // The scroll view exists only after the list's dialog has been created, and Scroll needs
        // it, so these lines can't change places.
        _view = _listWorld.Find<ScrollView>()!;
        Scroll();
    }

    /// <summary>A window with a title, three texts, a bar, a picture and two buttons. It comes and goes with a step and a picture each.</summary>
    [Benchmark]
    public int OpenAndClose()
    {
        _stage.Screens.CreateDialog<DialogController>(_dialog, ShowDialogOptions.DefaultDialogOption);
        _world.Step(1 / 60.0);
        // Counted while the dialog is open, because closing it and taking another step changes the
        // picture.
        var shapes = _world.CanvasPicture.Quads.Length;
        _stage.GuiManager.CloseCurrentDialog();
        _world.Step(1 / 60.0);
        // Returning the sum of both counts keeps the pictures' results in use.
        return shapes + _world.CanvasPicture.Quads.Length;
    }

    /// <summary>A whole step of the world, with the picture that the window would draw.</summary>
    [Benchmark]
    public int Scroll()
    {
        // Moves on by 0.003 and wraps at 1, so the list runs from one end to the other in about
        // 334 calls and then starts over.
        _position = (_position + 0.003f) % 1;
        _view.Position = new Vector2(0, _position);
        _listWorld.Step(1 / 60.0);
        return _listWorld.CanvasPicture.Quads.Length;
    }

    static (World, GuiStage) Open()
    {
        // Each call makes a new library with both screens, though each world opens just one of
        // them.
        var library = new Library();
        ManagerApplicationClient.Register(library);
        library.AddScreen(
            _dialog,
            screen =>
            {
                var window = screen.AddWindow("Title", 600, "close");
                window.AddText().Wrapping().Shows("text");
                window.AddText(TextStyle.Heading).Shows("name");
                window.AddPicture(200, 100).Shows("picture");
                window.AddBar().FilledBy("part");
                window.AddText("New").SeenIf("isNew");
                window.AddAnswers().AddButton("Yes").Raises("yes");
            }
        );
        // "row" is the short name by which ListController asks for an element; the path beside it
        // must match the element added below.
        library.AddScreen(_list, screen => screen.AddWindow("List", 700).AddList("rows", 0, 500, ("row", "GUI/Benchmarks/Row")));
        library.AddElement(
            "GUI/Benchmarks/Row",
            0,
            64,
            row =>
            {
                row.Paint(HouseStyle.Raised);
                row.AddText(TextStyle.Small).At(Alignment.MiddleLeft, 16).Shows("place");
                row.AddText().At(Alignment.MiddleLeft, 96).Shows("name");
                row.AddText(TextStyle.Heading).At(Alignment.MiddleRight, 24).Shows("score");
                row.BecomeButton().Raises("choose");
            }
        );
        var world = new World(new Host { Library = library, Clock = new ManualClock() });
        return (world, new GuiStage(world));
    }

    sealed class DialogController : GuiControllerElem
    {
        /// <summary>
        /// Every name here has its counterpart in the dialog's layout: "part" fills the bar and
        /// "isNew" decides whether the last text is seen.
        /// </summary>
        protected override void CustomInit()
        {
            ComponentContainer.AddText("text", "Your team still needs you.");
            ComponentContainer.AddText("name", "Harrier 5");
            ComponentContainer.AddPicture("picture");
            ComponentContainer.AddNumber("part", 0.5f);
            ComponentContainer.AddFlag("isNew");
            ComponentContainer.AddClick("yes", Close);
            ComponentContainer.AddClick("close", Close);
        }
    }

    sealed class ListController : GuiControllerElem
    {
        protected override void CustomInit()
        {
            var rows = ComponentContainer.AddList("rows", this);
            // The index serves as the key, so each pass gets a row of its own. The rows are filled
            // from here, which is why RowController has no body.
            for (var i = 0; i < Elements; i++)
            {
                var row = rows.AddOrUpdate<RowController>($"{i}", "row")!.ComponentContainer;
                row.AddText("place", $"{i}");
                row.AddText("name", $"Player {i}");
                row.AddText("score", $"{i * 47}");
                // The button needs a handler to be bound to, but the benchmark never chooses a
                // row.
                row.AddClick("choose", () => { });
            }
        }
    }

    sealed class RowController : GuiControllerElem;
}
