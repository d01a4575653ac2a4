/*
 * Pins down how a manifest is written to an archive, read back, validated and searched for the
 * groups it needs. The round trip goes through Write and Read, which use the archive and have the
 * hash checked. Most other tests hand JSON text to Deserialize, which leaves the hash out, so that
 * their documents need none. The three helpers are static and keep no state.
 */
using System.IO.Compression;
using System.Text;
using Brisko.DLC;
using Quondle.DLC;

namespace Lexaloo.Tests.Services.Downloads;

public class ManifestTest
{
    /// <summary>
    /// A valid file entry that the test of senseless values damages piece by piece. It must go on
    /// containing the pieces which that test replaces, such as Download, AB, a.bin and 3, because
    /// Replace leaves the text as it is when it finds nothing.
    /// </summary>
    private const string File = """{"path":"a.bin","publishLocation":"Download","hash":"AB","size":3}""";

    [Fact]
    public void A_manifest_reads_as_it_was_written()
    {
        var needed = new ManifestGroup
        {
            Name = "home",
            Meta = new Dictionary<string, object?> { ["tier"] = 1L },
            IsGlobal = true,
            Files =
            [
                new ManifestFile
                {
                    // The star lies outside of ASCII, and the size of 5,000,000,000 is above the
                    // 2,147,483,647 that an int can hold, so neither a narrow encoding nor a
                    // 32-bit size would survive the round trip.
                    Path = "ui/Stern ☆.png",
                    PublishLocation = PublishLocation.Download,
                    Compress = true,
                    LoadableFromStreamingAssets = true,
                    Hash = "0A",
                    Size = 5_000_000_000,
                    CompressedHash = "0b",
                    CompressedSize = 7,
                },
            ],
        };
        // The same group object stands inside "boot" and beside it, so the reader has to turn two
        // mentions into one object again.
        var manifest = new Manifest
        {
            BuildTime = 1_700_000_000_000,
            AppVersion = "1.2",
            Groups = [new ManifestGroup { Name = "boot", Groups = [needed] }, needed],
        };

        var read = Read(Write(manifest));

        // Each side is written afresh, so the bytes are equal only if the output depends on the
        // manifest and not on the moment of writing.
        Assert.Equal(Write(manifest), Write(read));
        Assert.Equal((1_700_000_000_000, "1.2"), (read.BuildTime, read.AppVersion));
        Assert.Same(read.Groups![1], read.Groups[0].Groups!.Single());
        // Two groups lead to this file, yet Single demands that AllFiles yields it once.
        var file = read.AllFiles(null).Single();
        Assert.Equal(
            ("ui/Stern ☆.png", PublishLocation.Download, true, true, "0A", 5_000_000_000, "0b", 7),
            (
                file.Path!,
                file.PublishLocation,
                file.Compress,
                file.LoadableFromStreamingAssets,
                file.Hash!,
                file.Size,
                file.CompressedHash!,
                file.CompressedSize
            )
        );
    }

    [Fact]
    public void A_group_may_be_named_before_it_is_read_or_never_be_there()
    {
        // "a" needs "b" before "b" has been read, both need each other, and "nowhere" is described
        // by no entry at all.
        var manifest = Deserialize(
            """{"groups":[{"name":"a","groups":["b","nowhere"]},{"name":"b","files":[],"groups":["a"]}]}"""
        );

        Assert.Equal(["a", "b"], manifest.Groups!.Select(group => group.Name));
        Assert.Same(manifest.Groups![1], manifest.Groups[0].Groups![0]);
        var needed = new HashSet<ManifestGroup>();
        manifest.Groups[0].GetRecursiveDependencies(needed);
        // The walk goes deep first: "b", then what "b" needs, which is "a" itself, and only then
        // "nowhere". The start group is in the set just because the circle leads back to it. A
        // group without an entry still counts as a dependency, though it isn't listed in
        // manifest.Groups.
        Assert.Equal(["b", "a", "nowhere"], needed.Select(group => group.Name));
    }

    [Theory]
    [InlineData("""{ "hash": "HASH", "buildTime": 7 }""", null)]
    [InlineData("""{ "hash": "hash", "buildTime": 7 }""", "Manifest hash does not match its contents.")]
    [InlineData("""{ "hash": "HASH", "buildTime": 8 }""", "Manifest hash does not match its contents.")]
    [InlineData("""{ "hash": "", "buildTime": 7 }""", "Manifest hash does not match its contents.")]
    [InlineData("""{ "hash": 12, "buildTime": 7 }""", "Manifest hash is a Int64 but it needs to be a string.")]
    [InlineData("""{ "hash": null }""", "Manifest hash is missing or null.")]
    [InlineData("[]", "Failed to deserialize manifest from JSON.")]
    [InlineData("", "Failed to deserialize manifest from JSON.")]
    public void A_manifest_proves_that_nobody_altered_it(string document, string? error)
    {
        // The hash is taken over the whole text with the placeholder standing where the hash will
        // be. The good document must therefore equal this text in every other character, spaces
        // included; a buildTime of 8 instead of 7 is enough to fail.
        const string Signed = """{ "hash": "##HASH_PLACEHOLDER##", "buildTime": 7 }""";
        var hash = HashUtil.ComputeSHA1HashString(Encoding.UTF8.GetBytes(Signed));
        // The comma in the second pattern makes it match the value "hash" and not the key, which
        // is followed by a colon. That row gets the right hash in lower case and must still fail,
        // so the comparison heeds the case.
        document = document.Replace("\"HASH\"", $"\"{hash}\"").Replace("\"hash\",", $"\"{hash.ToLowerInvariant()}\",");

        var failure = Record.Exception(() =>
            QuondleDLCInitHelper.ManifestDeserializer.Deserialize(document, validateHash: true)
        );

        Assert.Equal(error, failure?.Message);
    }

    /// <summary>
    /// Each row swaps one piece of a valid document for another. A null error means that the change
    /// has to be tolerated, as with the unknown location OBSOLETE. The four backslashes in the
    /// source become two in the JSON and one in the path that is read.
    /// </summary>
    [Theory]
    [InlineData("Download", "OBSOLETE", null)]
    [InlineData("\"Download\"", "null", "Failed to deserialize 'publishLocation' field for file 'a.bin'.")]
    [InlineData("Download", "2", "'2' is the name of no PublishLocation.")]
    [InlineData("3", "\"three\"", "")]
    [InlineData("AB", "../../evil", "The manifest gives file 'a.bin' a hash that is no hexadecimal number.")]
    [InlineData("a.bin", "../a.bin", "The manifest names a file outside of its folder: '../a.bin'.")]
    [InlineData("a.bin", "/etc/passwd", "The manifest names a file outside of its folder: '/etc/passwd'.")]
    [InlineData(
        "a.bin",
        "ui/..\\\\..\\\\a.bin",
        "The manifest names a file outside of its folder: 'ui/..\\..\\a.bin'."
    )]
    [InlineData(File, "7", "'files' has an element that is no IReadOnlyDictionary`2.")]
    [InlineData(File, "null", "'files' has an element that is no IReadOnlyDictionary`2.")]
    [InlineData("\"name\"", "\"label\"", "Value cannot be null. (Parameter 'name')")]
    public void A_value_that_makes_no_sense_fails_the_whole_manifest(string good, string bad, string? error)
    {
        // The file goes in first, so that the second step can replace a part of it, all of it or a
        // key of the group around it.
        var document = """{"groups":[{"name":"a","files":[FILE]}]}""".Replace("FILE", File).Replace(good, bad);

        var failure = Record.Exception(() => Deserialize(document));

        if (error == null)
            Assert.Null(failure);
        else
            Assert.Contains(error, failure?.Message);
    }

    /// <summary>
    /// The hash goes before the last dot of the last path segment. A dot in a folder name doesn't
    /// count, so "a/b.c/file" gets the hash at its end, while "dir/.cfg" is all extension and gets
    /// it right after the slash.
    /// </summary>
    [Theory]
    [InlineData("ui/icons/star.png", "ui/icons/star_ABC.png")]
    [InlineData("a/b.c/file", "a/b.c/file_ABC")]
    [InlineData("data.tar.gz", "data.tar_ABC.gz")]
    [InlineData("dir/.cfg", "dir/_ABC.cfg")]
    [InlineData("dir\\file.cfg", "dir\\file_ABC.cfg")]
    [InlineData("", "_ABC")]
    public void A_file_is_stored_under_its_hash(string path, string stored) =>
        Assert.Equal(stored, ManifestFile.MakeHashedPath(path, "ABC"));

    [Fact]
    public void Groups_that_need_each_other_in_a_long_chain_are_all_found()
    {
        // Group 0 needs 1, 1 needs 2 and so on. A search that called itself for each link could
        // exhaust the stack at this depth, which would end the whole test process instead of
        // failing one test.
        var chain = Enumerable.Range(0, 100_000).Select(i => $$"""{"name":"{{i}}","groups":["{{i + 1}}"]}""");
        var manifest = Deserialize($$"""{"groups":[{{string.Join(',', chain)}}]}""");

        var needed = new HashSet<ManifestGroup>();
        manifest.Groups![0].GetRecursiveDependencies(needed);

        // Groups 1 to 99,999 are found, and 100,000 too, which the last entry names but nobody
        // describes. Group 0 is missing, as nothing needs it.
        Assert.Equal(100_000, needed.Count);
    }

    [Fact]
    public void A_manifest_that_unpacks_without_end_is_refused()
    {
        using var container = new MemoryStream();
        // The archive writes its directory when it is disposed of, so both scopes must end before
        // the container is read; leaveOpen keeps the container usable after that. The entry is
        // just one byte over the limit, and its zeros pack into very little.
        using (var archive = new ZipArchive(container, ZipArchiveMode.Create, leaveOpen: true))
        using (var entry = archive.CreateEntry("manifest.json").Open())
            StreamUtil.Copy(new MemoryStream(new byte[ManifestUtil.MaxLength + 1]), entry, new(new byte[1 << 16]));

        var error = Assert.Throws<InvalidDataException>(() => Read(container.ToArray()));

        Assert.Equal($"The source is longer than {ManifestUtil.MaxLength} bytes.", error.Message);
    }

    internal static Manifest Deserialize(string document) =>
        QuondleDLCInitHelper.ManifestDeserializer.Deserialize(document, validateHash: false);

    /// <summary>
    /// The round trip's manifest is given no hash, yet Read accepts the result with validation on,
    /// so saving has to supply it.
    /// </summary>
    internal static byte[] Write(Manifest manifest)
    {
        using var container = new MemoryStream();
        QuondleDLCInitHelper.ManifestUtil.SaveToArchive(manifest, container);
        return container.ToArray();
    }

    internal static Manifest Read(byte[] container)
    {
        using var stream = new MemoryStream(container);
        return QuondleDLCInitHelper.ManifestUtil.LoadFromArchive(stream, validateHash: true);
    }
}
