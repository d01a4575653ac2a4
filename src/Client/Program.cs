using Lightbox;

if (args is ["--check"])
    return TemplateChecker.Report(ContentFolders.All, Console.Out);

Console.WriteLine("Nothing here yet.");
return 0;
