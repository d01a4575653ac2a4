using System.Text;
using Lightbox.Templates;

namespace Lightbox;

/// <summary>The types of assets that are plain files.</summary>
internal static class FileContent
{
    public const string SpriteProvider = "sprite";

    public static FolderLocator AddTo(ContentSystem content, IReadOnlyList<string> folders)
    {
        var files = new FolderLocator(folders);
        content.Locators.Add(files);

        files.Add(new(typeof(Texture), "texture", [".svg", ".png", ".jpg", ".webp"]));
        content.Providers.Add(
            new FileProvider<Texture>(
                "texture",
                static (name, file) => ReadTexture(name, file),
                static texture => texture.Destroy()
            )
        );

        files.Add(new(typeof(Sprite), SpriteProvider, [".svg", ".png", ".jpg", ".webp"]) { From = typeof(Texture) });
        content.Providers.Add(new TextureProvider<Sprite>(SpriteProvider, static texture => new(texture)));

        files.Add(new(typeof(SpriteAtlas), "atlas", [".svg"]) { From = typeof(Texture) });
        content.Providers.Add(
            new TextureProvider<SpriteAtlas>("atlas", static texture => new(texture.Name, texture.Parts))
        );
        content.Providers.Add(new AtlasParts());

        files.Add(new(typeof(SoundClip), "sound", [".ogg", ".wav"]));
        content.Providers.Add(new FileProvider<SoundClip>("sound", SoundFile.Read));

        files.Add(new(typeof(Film), "film", [".webp"]));
        content.Providers.Add(new FilmProvider());

        files.Add(new(typeof(MixerDesk), "mixer", [".xml"], Folder: "mixers"));
        content.Providers.Add(new FileProvider<MixerDesk>("mixer", static (_, file) => MixerDesk.Read(file)));

        files.Add(new(typeof(string), "text", [".txt", ".json", ".xml", ".csv"]));
        content.Providers.Add(
            new FileProvider<string>("text", static (_, file) => new StreamReader(file, Encoding.UTF8).ReadToEnd())
        );

        files.Add(new(typeof(byte[]), "bytes", ["", ".bytes"]));
        content.Providers.Add(new FileProvider<byte[]>("bytes", static (_, file) => ReadBytes(file)));

        files.Add(new(typeof(SceneObject), "template", [".xml"], Folder: "views"));
        content.Providers.Add(new TemplateStore(content, files));

        AddRecords<Material>("material", "materials");
        AddRecords<Clip>("clip", "clips");
        AddRecords<AnimatorGraph>("animator", "animators");

        content.StandIns[typeof(SceneObject)] = static () => MissingTemplate.AddTo(parent: null, "");
        content.StandIns[typeof(Texture)] = static () => MissingPicture.Texture;
        content.StandIns[typeof(Sprite)] = static () => MissingPicture.Sprite;
        return files;

        void AddRecords<T>(string id, string folder)
            where T : StageItem, new()
        {
            files.Add(new(typeof(T), id, [".xml"], folder) { IsRecord = true });
            content.Providers.Add(new RecordProvider<T>(id, content, files));
        }
    }

    public static Texture ReadTexture(string name, Stream file, int mostPixels = Texture.MostPixels)
    {
        // A drawing is text and begins with a tag, or with the mark that some editors put before it.
        var first = file.ReadByte();
        file.Position = 0;
        if (first is '<' or 0xEF)
            return new Texture(name, SvgReader.Read(file));
        return Texture.Decode(name, ReadBytes(file), mostPixels)
            ?? throw new InvalidDataException("the picture is damaged or too large");
    }

    private static byte[] ReadBytes(Stream file)
    {
        var bytes = new byte[file.Length];
        file.ReadExactly(bytes);
        return bytes;
    }
}
