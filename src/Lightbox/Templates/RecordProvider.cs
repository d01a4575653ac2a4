namespace Lightbox.Templates;

/// <summary>
/// Makes assets out of XML files: the root is called like the asset's class, the rest are its fields, written as in
/// templates. What they name in other files stays for as long as the stage.
/// </summary>
internal sealed class RecordProvider<T>(string id, ContentSystem content, FolderLocator files) : IContentProvider
    where T : StageItem, new()
{
    public string Id => id;

    public bool ReadsFiles => true;

    public bool CanProvide(Type type, ContentLocation location) => type == typeof(T);

    public async void Provide(ProvideRequest request)
    {
        try
        {
            var address = request.Location.Key.ToString()!;
            var source = await TemplateSource.Read(address, request.Location.InternalId, content);
            var references = new References(files);
            // What lacks at first is no mistake yet.
            source.ToRecord(typeof(T), references, new TemplateReport());
            await references.LoadAssets(content);
            var report = new TemplateReport();
            var asset = source.ToRecord(typeof(T), references, report);
            report.Log();
            request.Succeed(asset);
        }
        catch (Exception error)
        {
            request.Fail(error);
        }
    }
}
