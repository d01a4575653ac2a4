using Lexaloo.Common.Scenes;
using Lexaloo.Common.Text;

namespace Lexaloo.People;

/// <summary>What the player tells of himself, and how he logs in.</summary>
public sealed partial class EditProfileViewModel
    : DialogViewModelBase,
        IDeepLinkableDialog,
        IBackButtonHandler,
        IUnfinished,
        IEventSubscriber<GuestAuthNewAttachSuccessEvent>
{
    private const int PhotoResolution = Wire.Profile.PictureSide;
    private const int MinNameLength = 5;
    private const int MaxNameLength = 24;
    private const int MaxZipLength = 9;
    private const int MinPasswordLength = 5;
    private const int MaxPasswordLength = 256;
    private const int YoungestAge = 18;
    private const int OldestAge = 130;

    /// <summary>As they are stored; the texts have their names.</summary>
    private static readonly string?[] Genders = ["f", "m", "n", "l", "p"];

    private string? _takenName;
    private byte[]? _photo;
    private Task _choosing = Task.CompletedTask;

    [Set, RequireField]
    public TextField UserNameField { get; set; } = null!;

    [Set, RequireField]
    public TextField FirstNameField { get; set; } = null!;

    [Set, RequireField]
    public TextField LastNameField { get; set; } = null!;

    [Set, RequireField]
    public TextField ZipField { get; set; } = null!;

    [Set, RequireField]
    public TextField EmailField { get; set; } = null!;

    [Set, RequireField]
    public TextField PasswordField { get; set; } = null!;

    [Set, RequireField]
    public TextField ConfirmPasswordField { get; set; } = null!;

    public UserModel? UserModel => ModelRoot.UserManager.CurrentUser;

    /// <summary>Lies over the old picture.</summary>
    [Set, RequireField]
    public RawPicture ProfilePicPlaceholder { get; set; } = null!;

    public bool PhotoChanged => _photo is not null;

    public bool IsUsernameTooShort =>
        VisibleText.LengthOf(UserNameField.Text.Trim()) is < MinNameLength or > MaxNameLength;

    /// <summary>Too little is left of it without them.</summary>
    public bool HasUsernameStrangeSigns =>
        !IsUsernameTooShort
        && (VisibleText.LengthOf(UserName) < MinNameLength || !VisibleText.Fits(UserName, MaxNameLength));
    public bool IsUsernameTaken => UserName == _takenName;
    public bool IsFirstNameTooLong => !VisibleText.Fits(FirstNameField.Text.Trim(), MaxNameLength);
    public bool IsLastNameTooLong => !VisibleText.Fits(LastNameField.Text.Trim(), MaxNameLength);
    public bool IsZipCodeTooLong => ZipField.Text.Trim().Length > MaxZipLength;
    public bool IsPasswordLengthWrong =>
        PasswordField.Text.Length is not 0 and (< MinPasswordLength or > MaxPasswordLength);
    public bool ArePasswordsDifferent => PasswordField.Text != ConfirmPasswordField.Text;

    public string AgeText => GetAgeText(Age);
    public string GenderText => GetGenderText(Gender);
    public string CountryText =>
        Country is { Length: > 0 } code ? LocUtils.GetCountryLocalizedDisplayName(code) ?? "" : "";

    /// <summary>A guest gets an account first.</summary>
    public bool IsGuest => ModelRoot.LoginManager.IsGuestUser;
    public bool HasAccount => !IsGuest;
    public bool ShouldShowPasswordFields => HasAccount && ModelRoot.IrvoPostAuthManager.DoesAccountHavePassword;

    public EmailFieldState EmailFieldState { get; private set; }
    public bool ShouldShowVerifyEmailButton =>
        HasAccount
        && EmailFieldState == EmailFieldState.Unverified
        && ModelRoot.IrvoPostAuthManager.IsVerifyEmailExvoEnabled;

    public bool IsSaveEnabled => IsProfileValid && IsUnfinished;

    public bool IsUnfinished => Changes.Count > 0 || IsEmailChanged;

    /// <summary>As others will see it.</summary>
    private string UserName => VisibleText.Clean(UserNameField.Text);

    private ProfileModel Profile => UserModel?.Profile ?? new();
    private int? Age { get; set; }
    private string? Gender { get; set; }
    private string? Country { get; set; }

    private bool IsProfileValid =>
        !IsUsernameTooShort
        && !HasUsernameStrangeSigns
        && !IsUsernameTaken
        && !IsFirstNameTooLong
        && !IsLastNameTooLong
        && !IsZipCodeTooLong
        && !IsPasswordLengthWrong
        && !ArePasswordsDifferent
        && EmailFieldState != EmailFieldState.Invalid;

    // Who has told it once can only choose another one: the back end keeps it.
    private string?[] GendersToChoose => Genders.Contains(Profile.Gender) ? Genders : [null, .. Genders];

    private string KnownEmail => ModelRoot.IrvoPostAuthManager.IrvoUserAccount?.Email?.Id ?? "";

    /// <summary>An account that has an address needs one, so an emptied field is a mistake.</summary>
    private bool IsEmailChanged => HasAccount && EmailField.Text.Trim() != KnownEmail;

    public void OnFieldEdited()
    {
        if (IsInitialized)
            NotifyForm();
    }

    public void OnEmailEdited()
    {
        EmailFieldState =
            !IsEmailChanged ? GetKnownEmailState()
            : StringUtils.IsValidEmail(EmailField.Text.Trim()) ? EmailFieldState.Normal
            : EmailFieldState.Invalid;
        OnFieldEdited();
    }

    public void OnAgeFieldPress()
    {
        int?[] ages = [null, .. Enumerable.Range(YoungestAge, OldestAge - YoungestAge + 1)];
        Choose(ages, Age, GetAgeText, age => Age = age);
    }

    public void OnGenderFieldPress() => Choose(GendersToChoose, Gender, GetGenderText, gender => Gender = gender);

    public void OnCountryFieldPress()
    {
        var names = LocUtils.GetAllLocalizedCountryNamesSorted();
        Choose(["", .. names], CountryText, static name => name, name => Country = LocUtils.GetCountryCode(name));
    }

    /// <summary>Says what age, gender and country are for.</summary>
    public void OnProfileDataButtonPress() =>
        ModelRoot.DialogManager.SpawnStandardDialog("EditProfileDataDialog", secondaryCtaCallback: () =>
            ModelRoot.ShowPrivacyPolicy()
        );

    public void OnCustomerServicePress() => ModelRoot.Find<ICustomerSupport>()?.ShowFAQ();

    public void HandleChangePhotoPressed()
    {
        // The system would open another dialog for each click.
        if (!_choosing.IsCompleted)
            return;
        EditProfileTaxonomy.TrackImagePickerViewed();
        (_choosing = ChangePhoto()).DoNotAwait(Log<EditProfileViewModel>.Instance);
    }

    public bool OnBackButton()
    {
        EditProfileTaxonomy.TrackButtonBackPressed();
        if (IsEmailChanged)
            IrvoPostAuthTaxonomy.TrackEmailEditCancel(ModelRoot.IrvoPostAuthManager.HasIrvoEmail);
        Close();
        return true;
    }

    public void InitializeWithDeeplink(DeepLinkParameters parameters) => Initialize();

    public void OnEvent(GuestAuthNewAttachSuccessEvent eventData)
    {
        EmailField.Text = KnownEmail;
        OnEmailEdited();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        var profiles = ModelRoot.ProfileManager;
        UserNameField.Text = profiles.LastWritten("username", UserModel?.Name) ?? "";
        FirstNameField.Text = profiles.LastWritten("first_name", Profile.FirstName) ?? "";
        LastNameField.Text = profiles.LastWritten("last_name", Profile.LastName) ?? "";
        ZipField.Text = profiles.LastWritten("zip", Profile.Location?.Zip) ?? "";
        EmailField.Text = KnownEmail;
        Age = (int?)profiles.LastWritten<long?>("age", Profile.Age);
        Gender = profiles.LastWritten("gender", Profile.Gender);
        Country = profiles.LastWritten("country_code", Profile.Location?.CountryCode);
        EmailFieldState = GetKnownEmailState();
        _saved = Entries;
        base.InitializeInternal(parent, data);
        Events.Add<GuestAuthNewAttachSuccessEvent>(this);
        EditProfileTaxonomy.TrackScreenViewed();
        IrvoPostAuthTaxonomy.TrackViewEmailUpdateScreen();
        if (IsGuest)
            LoginTaxonomy.TrackGuestAuthSettingsOptions(GuestAuthDialogType.GuestAuthEditProfile, "viewed", "");
    }

    protected override void OnDestroyed()
    {
        ProfilePicPlaceholder.Texture?.Destroy();
        base.OnDestroyed();
    }

    private static string GetAgeText(int? age) =>
        age switch
        {
            null => "",
            YoungestAge => GameHelper.T(LocMain.Package, "edit_profile_under_eighteen"),
            _ => $"{age}",
        };

    private static string GetGenderText(string? gender) =>
        Genders.Contains(gender) ? GameHelper.T(LocMain.Package, $"edit_profile_gender_{gender}") : "";

    private EmailFieldState GetKnownEmailState() =>
        KnownEmail == "" || ModelRoot.IrvoPostAuthManager.IsIrvoEmailVerified
            ? EmailFieldState.Normal
            : EmailFieldState.Unverified;

    private void Choose<T>(T[] options, T chosen, Func<T, string> name, Action<T> choose) =>
        ModelRoot.DialogManager.ShowScrollSelector(
            [.. options.Select(name)],
            Math.Max(Array.IndexOf(options, chosen), 0),
            (_, index) =>
            {
                choose(options[index]);
                NotifyForm();
            },
            enableHapticFeedback: true
        );

    private async Task ChangePhoto()
    {
        string? path;
        try
        {
            path = await Host.ChoosePicture(LocMain.Text("profile_pictures"));
        }
        catch (HostProblem problem)
        {
            Log<EditProfileViewModel>.Warn(problem.Message);
            ModelRoot.DialogManager.SpawnStandardDialog("NoPictureDialog");
            return;
        }
        if (path is null)
            return;
        // A camera's picture takes half a second to unpack.
        var photo = await Aside.Run(() => ReadPhoto(path));
        if (!this.IsAlive())
            return;
        if (photo is null)
        {
            ModelRoot.DialogManager.SpawnStandardDialog("PictureErrorDialog");
            return;
        }
        EditProfileTaxonomy.TrackPhotoSelected();
        ProfilePicPlaceholder.Texture?.Destroy();
        ProfilePicPlaceholder.Texture = Texture.Decode("photo", photo);
        _photo = photo;
        NotifyForm();
    }

    private static byte[]? ReadPhoto(string path)
    {
        try
        {
            return Photo.MakeSquare(File.ReadAllBytes(path), PhotoResolution);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log<EditProfileViewModel>.Warn(e, "A chosen picture can't be read");
            return null;
        }
    }

    private void NotifyForm()
    {
        foreach (
            var property in (string[])
                [
                    nameof(IsUsernameTooShort),
                    nameof(HasUsernameStrangeSigns),
                    nameof(IsUsernameTaken),
                    nameof(IsFirstNameTooLong),
                    nameof(IsLastNameTooLong),
                    nameof(IsZipCodeTooLong),
                    nameof(IsPasswordLengthWrong),
                    nameof(ArePasswordsDifferent),
                    nameof(AgeText),
                    nameof(GenderText),
                    nameof(CountryText),
                    nameof(EmailFieldState),
                    nameof(ShouldShowVerifyEmailButton),
                    nameof(ShouldShowPasswordFields),
                    nameof(IsGuest),
                    nameof(HasAccount),
                    nameof(PhotoChanged),
                    nameof(IsSaveEnabled),
                    nameof(IsCurrentlySaving),
                ]
        )
            NotifyPropertyChanged(property);
    }
}
