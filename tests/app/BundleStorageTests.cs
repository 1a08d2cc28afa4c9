/*
 * Checks when AssetsStorage uses the stored copy of a bundle and when it downloads a new one. The
 * test class is itself the loader behind the storage: it notes each name it is asked for and
 * answers at once with the current _content. Each call of Start makes a new storage over the same
 * user folder, like a restart of the game, and the crc it is given plays the part of the bundle's
 * version.
 */
using System.IO.Compression;
using Core.Serialization;

namespace Tests.Shell;

/// <summary>A bundle is downloaded once, and again only after an update or if the stored copy is damaged.</summary>
public sealed class BundleStorageTests : IBundleLoader, IDisposable
{
    readonly TemporaryGame _game = new();
    readonly List<string> _fetched = [];
    string _content = "old";

    public void Dispose() => _game.Dispose();

    public static byte[] Pack(string path, byte[] content)
    {
        // The archive must be closed before ToArray, because a zip file gets its directory only on
        // disposal. The entry is closed before the archive.
        var file = new MemoryStream();
        using (var zip = new ZipArchive(file, ZipArchiveMode.Create, leaveOpen: true))
        using (var entry = zip.CreateEntry(path).Open())
            entry.Write(content);
        return file.ToArray();
    }

    public AssetBundleDataLoadProcess LoadBundle(string bundleName)
    {
        _fetched.Add(bundleName);
        var process = new AssetBundleDataLoadProcess(bundleName);
        // The content "garbage" yields three bytes that are no zip file: the download succeeds,
        // but the bundle can't be opened.
        process.LoadComplete(_content == "garbage" ? [1, 2, 3] : Pack("text.txt", System.Text.Encoding.UTF8.GetBytes(_content)));
        return process;
    }

    public bool CanLoadImmediately(string bundleName) => false;

    AssetsStorage Start(uint crc, string name = "fonts")
    {
        var storage = new AssetsStorage(_game.Start(), new JsonSerializer(StoredTypes.All), _game, this);
        storage.SetRemoteManifest(
            new()
            {
                Bundles =
                {
                    [name] = new() { Name = name, CRC = crc },
                },
            }
        );
        return storage;
    }

    /// <summary>
    /// Gives null if the process has no bundle, so a failed load shows up as a wrong text and not
    /// as an exception.
    /// </summary>
    static string? Read(AssetBundleLoadProcess process) => process.Bundle?.Load<string>("text.txt");

    [Fact]
    public void ACopyServesUntilThereIsANewerBundle()
    {
        var storage = Start(1);
        Assert.False(storage.CanLoadImmediately("Fonts"));
        Assert.Equal("old", Read(storage.LoadBundle("Fonts")));
        Assert.Same(storage.LoadBundle("fonts").Bundle, storage.LoadBundle("FONTS").Bundle);
        // A new storage with the same CRC finds the copy on disk, so the loader has still been
        // asked only once. The name it was asked for is in lower case, however the caller wrote
        // it.
        Assert.Equal("old", Read(Start(1).LoadBundle("fonts")));
        Assert.Equal(["fonts"], _fetched);

        _content = "new";
        // The local load accepts the outdated copy although the manifest already has CRC 2. Only
        // LoadBundle fetches the new one.
        Assert.Equal("old", Read(Start(2).LoadBundleLocal("fonts")));
        Assert.Equal("new", Read(Start(2).LoadBundle("fonts")));
        Assert.Equal("new", Read(Start(2).LoadBundleLocal("fonts")));
        Assert.Equal(["fonts", "fonts"], _fetched);
    }

    [Fact]
    public void WhatIsBrokenIsFetchedAnew()
    {
        _content = "garbage";
        var storage = Start(1);
        Assert.Equal(LoadingState.Failed, storage.LoadBundle("fonts").State);
        // The failed load must not be remembered: the same storage asks the loader again and gets
        // a sound bundle.
        _content = "old";
        Assert.Equal("old", Read(storage.LoadBundle("fonts")));

        // Three kinds of damage follow: a corrupt copy, a missing copy and an unreadable local
        // manifest. Each costs one download, which with the two above makes 5.
        _game.With("user/Bundles/fonts", [1, 2, 3]);
        Assert.Equal("old", Read(Start(1).LoadBundle("fonts")));
        File.Delete($"{_game.User}/Bundles/fonts");
        Assert.Equal("old", Read(Start(1).LoadBundle("fonts")));
        _game.With("user/Bundles/bundlesManifest.json", "{");
        Assert.Equal("old", Read(Start(1).LoadBundle("fonts")));
        Assert.Equal(5, _fetched.Count);
    }

    [Fact]
    public void ABundleIsNeverWrittenOutsideItsFolder()
    {
        // Start lists this name in the manifest, so it is refused for its path and not for being
        // unknown.
        Assert.ThrowsAny<ArgumentException>(() => Start(1, "../preferences.json").LoadBundle("../preferences.json"));
        Assert.False(File.Exists($"{_game.User}/preferences.json"));
        // For an unknown name LoadBundle throws, while LoadBundleLocal returns a process that
        // carries the error.
        Assert.Throws<KeyNotFoundException>(() => Start(1).LoadBundle("other"));
        Assert.Equal("Not found in manifest: other", Start(1).LoadBundleLocal("other").Error);
    }
}
