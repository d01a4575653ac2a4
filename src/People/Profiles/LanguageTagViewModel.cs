namespace Lexaloo.People;

/// <summary>A language that a player plays.</summary>
public sealed class LanguageTagViewModel : ViewModelBase
{
    private LocaleCode _language;

    public string Code => _language.ToString();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (ValidateArguments(data, out _language))
            base.InitializeInternal(parent, data);
    }
}
