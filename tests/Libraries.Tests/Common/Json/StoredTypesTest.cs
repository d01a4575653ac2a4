using Lexaloo.Common.Json;
using Newtonsoft.Json;

namespace Lexaloo.Tests.JsonSettings;

public sealed class StoredTypesTest
{
    /// <summary>To know a type takes a new object of it.</summary>
    private static int _made;

    [Fact]
    public void Nothing_is_left_to_find_out_when_a_learnt_model_is_written()
    {
        StoredTypes.Learn(typeof(Album));
        var album = new Album { Cover = new Picture(), Pages = { [1] = [new Picture()] } };
        var made = _made;
        Assert.Contains("Pages", JsonConvert.SerializeObject(album, LexaJsonSerializer.LocalStorageSettings));
        Assert.Equal(made, _made);
    }

    private sealed class Album : Counted
    {
        public Picture? Cover { get; set; }
        public Dictionary<int, List<Picture>> Pages { get; } = [];
    }

    private sealed class Picture : Counted
    {
        public string Name { get; set; } = "";
    }

    private abstract class Counted
    {
        protected Counted() => _made++;
    }
}
