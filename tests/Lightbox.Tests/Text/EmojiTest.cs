/*
 * Checks which sticker Emoji finds for a character, comparing the last part of the sprite's name.
 */
using Lightbox;

namespace Lexaloo.Tests.Texts;

public class EmojiTest : StageTest
{
    /// <summary>
    /// Skin tones choose their own sticker where there is one, while couples and families share a
    /// single one. The flag and the plain sign give null, and null passes through the whole chain
    /// of the expression.
    /// </summary>
    [Theory]
    [InlineData("👍🏽", "thumbs-up-medium")]
    [InlineData("👉", "backhand-index-pointing-right")]
    [InlineData("👉🏿", "backhand-index-pointing-right-dark")]
    [InlineData("👩‍🚀", "woman-astronaut")]
    [InlineData("🇩🇪", null)]
    [InlineData("👫", "busts-in-silhouette")]
    [InlineData("👭🏽", "busts-in-silhouette")]
    [InlineData("👨‍👩‍👧‍👦", "busts-in-silhouette")]
    [InlineData("👩‍❤️‍👨", "busts-in-silhouette")]
    [InlineData("🫩", "framed-picture")]
    [InlineData("⁂", null)]
    public void Each_has_its_sticker_or_a_neutral_one(string character, string? sticker) =>
        Assert.Equal(sticker, new Emoji(Stage.Content).Find(character)?.Name.Split('/')[^1]);
}
