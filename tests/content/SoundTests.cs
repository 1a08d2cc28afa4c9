/*
 * Checks that the sounds of the content folder have distinct names and lengths within bounds, with
 * a higher limit for music.
 */
namespace Tests.Content;

public class SoundTests
{
    [Fact]
    public void EverySoundCanBePlayedByItsNameAlone()
    {
        var library = new Library(Library.FindContentFolder()!);
        var paths = library.Paths.Where(path => path.StartsWith("sounds/", StringComparison.Ordinal)).ToArray();
        Assert.True(paths.Length > 60);
        // Only the part after the last slash is compared, so equal names in two folders fail.
        Assert.Equal(paths.Length, paths.Select(path => path[(path.LastIndexOf('/') + 1)..]).Distinct().Count());
        foreach (var path in paths)
            Assert.InRange(
                library.Load<SoundClip>(path)!.Length,
                0.05,
                path.StartsWith("sounds/music/", StringComparison.Ordinal) ? 120 : 3.5
            );
    }
}
