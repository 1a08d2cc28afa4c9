/*
 * Checks the pictures of the content folder by their pixels and paths. Pictures loads the textures
 * under a path prefix, and the two theories split their bytes into groups of four, with alpha at
 * index 3. The last test compares paths alone and loads no texture.
 */
namespace Tests.Content;

public class PictureTests
{
    static readonly Library _library = new(Library.FindContentFolder()!);

    static Texture[] Pictures(string prefix)
    {
        var paths = _library.Paths.Where(path => path.StartsWith("pictures/" + prefix, StringComparison.Ordinal)).ToArray();
        // Assert.All passes on an empty list, so a prefix that matches nothing has to fail here.
        Assert.NotEmpty(paths);
        return [.. paths.Select(path => _library.Load<Texture>(path)!)];
    }

    [Theory]
    [InlineData("hud/")]
    [InlineData("lobby/")]
    [InlineData("perks/")]
    [InlineData("weapons/")]
    public void SignsAreWhiteSoThatTheyTakeAnyColor(string folder) =>
        Assert.All(
            Pictures(folder),
            sign =>
            {
                // Wholly transparent pixels are dropped first, so their color doesn't count.
                var seen = sign.Pixels.ToArray().Chunk(4).Where(pixel => pixel[3] > 0).ToArray();
                Assert.True(seen.Any(pixel => pixel[3] > 200), $"{sign.Name} is empty.");
                Assert.True(seen.All(pixel => pixel is [255, 255, 255, _]), $"{sign.Name} has a color of its own.");
            }
        );

    [Theory]
    [InlineData("items/")]
    [InlineData("offers/")]
    [InlineData("weapons/")]
    [InlineData("effects/")]
    public void NoPictureIsCutOffAtTheTop(string folder) =>
        Assert.All(
            Pictures(folder),
            picture => Assert.True(picture.Pixels[..(picture.Width * 4)].ToArray().Chunk(4).All(pixel => pixel[3] < 32), picture.Name)
        );

    [Fact]
    public void EveryWeaponWithAnItemPictureHasASideViewToo() =>
        Assert.All(
            _library.Paths.Where(path => path.StartsWith("pictures/items/Def_Weapon_", StringComparison.Ordinal)),
            path => Assert.Contains(path.Replace("/items/", "/weapons/", StringComparison.Ordinal), _library.Paths)
        );
}
