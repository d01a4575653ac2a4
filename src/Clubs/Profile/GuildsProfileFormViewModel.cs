/*
 * Holds the form that founds a club or changes the current one; IsInGuild, decided in
 * HandleModelRootReady, says which. Choices live in private fields and texts in the input fields,
 * and nothing reaches the manager before Submit, so HasUpdatedFields can compare the form with the
 * club. OnCtaPress checks a new club's name and then starts Submit. A refusal returns either as an
 * error at a field, through HandleError, or as a dialog. The shown properties are computed, so
 * each change is followed by NotifyEverything.
 */
using Brisko.Plenk.Services.Guilds;
using Lexaloo.Common.Text;

namespace Lexaloo.Clubs;

/// <summary>With this a player founds a club, or its leader changes it.</summary>
public sealed class GuildsProfileFormViewModel : ViewModelBase
{
    /// <summary>
    /// Counted by VisibleText.LengthOf. FindNameError applies it twice, to the text as typed and to
    /// the cleaned one.
    /// </summary>
    private const int MinGuildNameLength = 3;
    private const int MaxGuildNameLength = 24;
    /// <summary>
    /// HandleError looks for this text and the next one within the exception's message, case
    /// included, so they must match the back end's wording exactly.
    /// </summary>
    private const string ProfanityNameError = "name contains a profanity word";
    private const string ProfanityDescriptionError = "description contains a profanity word";

    private GuildInviteStatus _inviteStatus = GuildInviteStatus.Open;
    /// <summary>
    /// Null until the player chooses or TakeGuild copies the club's; until then CountryCode falls
    /// back to the profile and then to the international code.
    /// </summary>
    private string? _chosenCountryCode;
    private string _icon = GuildsUtils.DefaultGuildIcon;
    private GuildFormError? _nameError;
    private GuildFormError? _descriptionError;
    /// <summary>
    /// The latest Submit. It starts out completed so that the first press gets through, and
    /// OnCtaPress refuses others while it runs.
    /// </summary>
    private Task _saving = Task.CompletedTask;
    /// <summary>
    /// Set after a successful edit and not reset. The message goes away because
    /// ShouldShowSaveSuccessMessage also asks HasUpdatedFields.
    /// </summary>
    private bool _hasSaved;

    [Set, RequireField]
    public TextField GuildNameInputField { get; set; } = null!;

    [Set, RequireField]
    public TextField GuildDescriptionInputField { get; set; } = null!;

    public ExternalTextureRef ShieldIcon => GuildsUIManager.ShieldOf(_icon);

    public LocKey? GuildsCreateType => GuildsUtils.GetLocKeyForInviteStatus(_inviteStatus);

    public string Country => GuildTexts.CountryOf(CountryCode);

    public bool HasNameError => _nameError is not null;

    /// <summary>
    /// No error at all also yields the text for a short name, so HasNameError decides whether this
    /// is to be shown.
    /// </summary>
    public LocKey GuildsNameErrorLocKey =>
        LocMain.Key(
            _nameError switch
            {
                GuildFormError.DuplicateNameError => "guilds_create_guild_name_error_in_use",
                GuildFormError.ProfaneError => "guilds_create_guild_name_error_profanity",
                GuildFormError.StrangeSignsError => "name_strange_signs",
                _ => "guilds_create_guild_name_error_short",
            }
        );

    public bool HasDescriptionError => _descriptionError is not null;

    /// <summary>The player changes his club, which keeps its name.</summary>
    public bool IsInGuild { get; private set; }

    public LocKey CtaLabel => LocMain.Key(IsInGuild ? "guilds_form_save" : "guilds_form_create");

    /// <summary>Until something else is changed.</summary>
    public bool ShouldShowSaveSuccessMessage => _hasSaved && !HasUpdatedFields;

    /// <summary>
    /// Without a package from the manager the cost is 0, which also hides it through
    /// ShouldShowCost.
    /// </summary>
    public int GuildsCreateCost =>
        IsInGuild ? 0 : ModelRoot.GuildsManager.CreateGuildCoinDeductionPackage?.CoinCost ?? 0;

    public bool ShouldShowCost => GuildsCreateCost > 0;

    /// <summary>
    /// Founding can always be tried, as the name is checked on the press. Editing needs a
    /// difference to save.
    /// </summary>
    public bool ShouldEnableCtaButton => !IsInGuild || HasUpdatedFields;

    /// <summary>The player's own country until he chooses another one.</summary>
    private string CountryCode =>
        _chosenCountryCode
        ?? ModelRoot.UserManager.CurrentUserProfile.Value?.Location?.CountryCode
        ?? GuildsUtils.InternationalCountryCode;

    /// <summary>As others will read it.</summary>
    private string Motto => VisibleText.CleanLines(GuildDescriptionInputField.Text);

    /// <summary>
    /// False without a current club. The name isn't compared, because an edit doesn't send it. The
    /// description is compared with the cleaned motto, so typing only what the cleaning removes is
    /// no change, and a club without an icon counts as having the default one.
    /// GuildsProfileEditViewModel uses this to tell whether the screen is unfinished.
    /// </summary>
    internal bool HasUpdatedFields =>
        ModelRoot.GuildsManager.CurrentGuild is { } guild
        && (
            guild.Description != Motto
            || guild.InviteStatus != _inviteStatus
            || (guild.GuildIcon ?? GuildsUtils.DefaultGuildIcon) != _icon
            || guild.CountryCode != CountryCode
        );

    /// <summary>
    /// Clears the old error on the first edit; the name is judged again only on the next press of
    /// the button.
    /// </summary>
    public void OnGuildsNameEdited()
    {
        _nameError = null;
        NotifyEverything();
    }

    public void OnGuildsDescriptionEdited()
    {
        _descriptionError = null;
        NotifyEverything();
    }

    /// <summary>
    /// The icon dialog casts its second argument to Action&lt;string&gt;, and the lambda needs that
    /// cast here to travel as an object.
    /// </summary>
    public void OnGuildsShieldSelectPress() =>
        ModelRoot.DialogManager.SpawnDialogWithData<GuildsProfileIconDialogViewModel>(
            _icon,
            (Action<string>)(icon => Choose(() => _icon = icon))
        );

    /// <summary>
    /// A status that the picker doesn't offer, such as Secret, gives index -1, which Math.Max turns
    /// into 0, so Open is preselected. The status itself changes only through the callback.
    /// </summary>
    public void OnGuildsTypeFieldPress() =>
        ModelRoot.DialogManager.ShowScrollSelector(
            [.. GuildsUtils.InviteStatusesForPicker.Select(NameOf)],
            Math.Max(0, GuildsUtils.InviteStatusesForPicker.ToList().IndexOf(_inviteStatus)),
            (_, index) => Choose(() => _inviteStatus = GuildsUtils.InviteStatusesForPicker[index]),
            enableHapticFeedback: true
        );

    /// <summary>
    /// The international entry is put before the sorted countries, so index 0 means no country and
    /// skips the lookup. A higher index is turned back from its localized name into a code, or into
    /// the international code if none is found. A present country missing from the list preselects
    /// index 0.
    /// </summary>
    public void OnCountryFieldPress()
    {
        string[] names =
        [
            GuildTexts.CountryOf(GuildsUtils.InternationalCountryCode),
            .. LocUtils.GetAllLocalizedCountryNamesSorted(),
        ];
        ModelRoot.DialogManager.ShowScrollSelector(
            names,
            Math.Max(0, Array.IndexOf(names, Country)),
            (_, index) =>
                Choose(() =>
                    _chosenCountryCode = (index > 0 ? LocUtils.GetCountryCode(names[index]) : null)
                        ?? GuildsUtils.InternationalCountryCode
                ),
            enableHapticFeedback: true
        );
    }

    public void OnNameInfoButtonPress() => ExplainNames();

    public void OnTypeInfoButtonPress() =>
        Explain("guilds_form_info_type_title", "guilds_form_info_type_message1", "guilds_form_info_type_message2");

    internal static void ExplainNames() =>
        Explain(
            "guilds_form_info_name_title",
            "guilds_form_info_name_message1",
            "guilds_form_info_name_message2",
            "guilds_form_info_name_message3",
            "guilds_form_info_name_message4"
        );

    public void OnCtaPress()
    {
        // A second press while a request runs would otherwise send it again, and could found or
        // pay twice.
        if (!ShouldEnableCtaButton || !_saving.IsCompleted)
            return;
        (_nameError, _descriptionError) = (null, null);
        // Only a new club's name is checked, since an edit leaves the name alone. With an error
        // nothing is sent.
        if (!IsInGuild && FindNameError() is { } error)
            _nameError = error;
        else
            (_saving = Submit()).DoNotAwait(Log<GuildsProfileFormViewModel>.Instance);
        NotifyEverything();
    }

    protected override void HandleModelRootReady()
    {
        Initialize();
        // Editing needs both a current club and a dialog around the form; elsewhere the form
        // founds a club. TakeGuild and the later branches rely on this value.
        IsInGuild = ModelRoot.GuildsManager.CurrentGuild is not null && RootDialogViewModel is not null;
        if (IsInGuild)
            TakeGuild(ModelRoot.GuildsManager.CurrentGuild!);
        // The profile supplies the default country and may come or change after the form is shown.
        Events.Add(NotifyEverything, ModelRoot.UserManager.CurrentUserProfile);
        // What was saved may be known only after the answer.
        Events.Add<GuildModifiedEvent>(NotifyEverything);
        NotifyEverything();
    }

    /// <summary>A list with numbers.</summary>
    private static void Explain(string title, params string[] lines) =>
        ModelRoot.DialogManager.SpawnStandardDialog(
            new StandardDialogData
            {
                TitleText = title,
                BodyText = string.Join(
                    "\n",
                    lines.Select(static (line, index) => $"{index + 1}.<indent=20>{LocMain.Text(line)}</indent>")
                ),
                ShouldLocalizeBodyText = false,
                IsBodyList = true,
                IsMarkup = true,
            }
        );

    /// <summary>
    /// Built on each read, so it carries the cost that holds when Submit asks.
    /// </summary>
    private Price FoundingPrice =>
        new(GuildsCreateCost, "guild_create")
        {
            ShowMore = static () => ModelRoot.DialogManager.SpawnStandardDialog("ClubsTooFewCoinsDialog"),
        };

    /// <summary>
    /// The key can't be null here, as the method is used only for the statuses in the picker, and
    /// both have one.
    /// </summary>
    private static string NameOf(GuildInviteStatus status) =>
        LocMain.Text(GuildsUtils.GetLocKeyForInviteStatus(status)!.Key);

    /// <summary>
    /// Also takes the club's country as the chosen one. Otherwise an international club led by a
    /// player from SE would count as changed at once, SE against ZZ.
    /// </summary>
    private void TakeGuild(GuildModel guild)
    {
        GuildNameInputField.Text = guild.Name;
        GuildDescriptionInputField.Text = guild.Description;
        (_inviteStatus, _chosenCountryCode) = (guild.InviteStatus, guild.CountryCode);
        _icon = guild.GuildIcon ?? GuildsUtils.DefaultGuildIcon;
    }

    private void Choose(Action choose)
    {
        choose();
        NotifyEverything();
    }

    private async Task Submit()
    {
        // Only founding costs something. If the player can't pay, the method ends before any
        // request and the form stays as it is.
        if (!IsInGuild && !await ModelRoot.EconomyManager.CanPay(FoundingPrice))
            return;
        try
        {
            if (IsInGuild)
                ModelRoot.DialogManager.SpawnVerdictDialog(
                    await ModelRoot.GuildsManager.EditGuildAsync(Motto, _inviteStatus, _icon, CountryCode)
                );
            else
                // It leads into the club, from wherever the player would be by then.
                await ModelRoot
                    .GuildsManager.CreateGuildAsync(
                        VisibleText.Clean(GuildNameInputField.Text),
                        Motto,
                        _inviteStatus,
                        _icon,
                        CountryCode
                    )
                    .WrapWithLoadingPage(ModelRoot.DialogManager);
            // The screen may be gone when the answer comes, and then neither its fields nor the
            // navigation are touched.
            if (this.IsAlive())
                Finish();
        }
        catch (GuildErrorException e)
        {
            if (!IsInGuild)
                GuildsTaxonomy.TrackCreateError($"{e.GuildError}");
            // A refusal that belongs to a field is shown there, any other in a dialog.
            if (!HandleError(e))
                ModelRoot.GuildsUIManager.TellRefusal(e);
        }
        if (this.IsAlive())
            NotifyEverything();
    }

    /// <summary>The next club gets a name and a shield of its own.</summary>
    private void Finish()
    {
        // After an edit the form stays open with its values; after founding it is emptied and the
        // player is led to the club's chat.
        if (IsInGuild)
        {
            _hasSaved = true;
            return;
        }
        (GuildNameInputField.Text, GuildDescriptionInputField.Text) = ("", "");
        (_icon, _inviteStatus) = (GuildsUtils.DefaultGuildIcon, GuildInviteStatus.Open);
        ModelRoot.NavigationManager.NavigateTo(NavigationRoute.ClubsChat);
    }

    private GuildFormError? FindNameError()
    {
        // The typed text is tested first, so that a name which is simply short is called short:
        // "ab" has 2 of 3. If the typed text counts 5 but the cleaned one 2, the signs are to
        // blame, as they are when the cleaned name doesn't fit into 24.
        var name = VisibleText.Clean(GuildNameInputField.Text);
        return VisibleText.LengthOf(GuildNameInputField.Text.Trim()) < MinGuildNameLength
                ? GuildFormError.ShortNameError
            : VisibleText.LengthOf(name) < MinGuildNameLength || !VisibleText.Fits(name, MaxGuildNameLength)
                ? GuildFormError.StrangeSignsError
            : null;
    }

    private bool HandleError(GuildErrorException e)
    {
        var isInvalid = e.GuildError == GuildError.InvalidParameters;
        if (e.GuildError == GuildError.GuildNameInUse)
            _nameError = GuildFormError.DuplicateNameError;
        else if (isInvalid && e.Message.Contains(ProfanityNameError, StringComparison.Ordinal))
            _nameError = GuildFormError.ProfaneError;
        else if (isInvalid && e.Message.Contains(ProfanityDescriptionError, StringComparison.Ordinal))
            _descriptionError = GuildFormError.ProfaneError;
        // Reads the fields rather than this refusal alone, which works because OnCtaPress cleared
        // both before Submit.
        return HasNameError || HasDescriptionError;
    }
}
