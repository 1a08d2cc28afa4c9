namespace EngineCore.GuiSystem;

/// <summary>The layer of a screen. <see cref="GuiRoot"/> defines their drawing order.</summary>
public enum UILayers
{
    Screen = 0,
    Dialog = 1,
    Tutorial = 2,
    Loading = 3,
    Error = 4,

    /// <summary>In the world, not on the canvas.</summary>
    Layer3D = 5,
    Widget = 6,

    /// <summary>Scopes, behind the controls.</summary>
    Aim = 7,
    ContextSelections = 8,
}

public enum ShowDialogMode
{
    Cascade = 0,
    HidePrevious = 1,
}

/// <summary>How a screen is placed among the others.</summary>
public struct ShowDialogOptions(ShowDialogMode mode, UILayers layer, bool blockOtherArea, bool fadeBackground, bool closeAllOtherDialogs)
{
    // The mode is stored only; every dialog is shown over the earlier ones.
    public ShowDialogMode Mode = mode;

    public UILayers Layer = layer;

    /// <summary>Blocks input to everything behind the screen.</summary>
    public bool BlockOtherArea = blockOtherArea;

    /// <summary>Darkens everything behind the screen.</summary>
    public bool FadeBackground = fadeBackground;

    public bool CloseAllOtherDialogs = closeAllOtherDialogs;

    public ShowDialogOptions(UILayers layer)
        : this(ShowDialogMode.Cascade, layer, true, true, false) { }

    public static ShowDialogOptions DefaultScreenOption => new(ShowDialogMode.Cascade, UILayers.Screen, false, false, false);

    public static ShowDialogOptions DefaultDialogOption => new(UILayers.Dialog);

    public static ShowDialogOptions DefaultLoadingOption => new(ShowDialogMode.Cascade, UILayers.Loading, true, false, false);

    public static ShowDialogOptions Default3DLayerOption => new(ShowDialogMode.Cascade, UILayers.Layer3D, false, false, false);

    public static ShowDialogOptions ErrorOption => new(ShowDialogMode.Cascade, UILayers.Error, true, false, false);

    public static ShowDialogOptions ErrorWidget => new(ShowDialogMode.Cascade, UILayers.Error, false, false, false);
}
