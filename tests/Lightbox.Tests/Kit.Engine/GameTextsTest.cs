/*
 * Checks how GameHelper turns a key and named values into a text. It gets its translator through
 * the static LocUtils.Packages, where the constructor puts the nested App and Dispose removes it.
 * App translates nothing but answers with the bundle, key and values it was given, so the tests
 * see just what GameHelper passed on.
 */
using Brisko.Content.QLocalization;
using Brisko.ProtoDB;
using Lexaloo.Common.Localisation;
using Lexaloo.Common.Scenes;

namespace Lexaloo.Tests.Scenes;

public sealed class GameTextsTest : IDisposable
{
    /// <summary>Answers a key with what was to take the places in its text.</summary>
    private sealed class App : IClientPackages, ITranslator
    {
        public ITranslator Translator => this;
        public LocaleSelectorBase LocaleSelector { get; } = new LocaleSelector();
        public IProtoDatabase ProtoDB { get; } = new ProtoDatabase();

        public string T(string bundleName, string key, params object?[]? replacements) => key;

        public string TNamed(string bundleName, string key, IReadOnlyDictionary<string, object?>? named) =>
            string.Join(' ', [$"{bundleName}/{key}", .. named?.Select(pair => $"{pair.Key}={pair.Value}") ?? []]);

        public LocalizerToken TK(string bundleName, string key, decimal? count = null) =>
            throw new NotSupportedException();

        public bool Exists(string bundleName, string key) => true;
    }

    public GameTextsTest() => LocUtils.Packages = new App();

    public void Dispose() => LocUtils.Packages = null;

    [Fact]
    public void A_screen_names_its_texts_and_what_they_tell()
    {
        Assert.Equal("Startup/Offline", GameHelper.T(LocStartup.Offline));
        Assert.Equal(
            "Main/won coins=5 who=Ada",
            GameHelper.T2("Main", "won", ("coins", 3), ("who", "Ada"), ("coins", 5))
        );
        Assert.Equal(" ", GameHelper.T("", "won"));
        Assert.Equal(" ", GameHelper.T((LocKey?)null));
        // Without packages there is no translator, and the answer is a single space instead of an
        // exception.
        LocUtils.Packages = null;
        Assert.Equal(" ", GameHelper.T(LocStartup.Offline));
    }
}
