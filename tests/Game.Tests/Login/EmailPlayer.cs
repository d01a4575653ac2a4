/*
 * Plays the person at the keyboard during an email login by answering the prompts that arrive on
 * the event bus. Listen has to come before LogIn, since it sets the app that both LogIn and the
 * code prompt use. The address prompt is answered with Address, and the code prompt with the six
 * digits from the newest letter.
 */
using System.Text.RegularExpressions;
using Brisko.Authentication;
using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Lexaloo.Common.Events;
using Lexaloo.Game;

namespace Lexaloo.Tests.Login;

/// <summary>Types his address, and the code from the last letter.</summary>
internal sealed partial class EmailPlayer
    : IEventSubscriber<PromptEmailLoginEvent>,
        IEventSubscriber<PromptAuthCodeEvent>
{
    private EventHandle<PromptEmailLoginEvent>? _emailHandle;
    private EventHandle<PromptAuthCodeEvent>? _codeHandle;
    private TestApp? _app;

    public string Address { get; set; } = "";

    /// <summary>Once for each app: who hears a question twice also answers it twice.</summary>
    public void Listen(TestApp app)
    {
        if (app == _app)
            return;
        // After a restart the handles still belong to the earlier app, so they are cleared before
        // subscribing again.
        _app = app;
        (_emailHandle, _codeHandle) = (null, null);
        GameEventBus.Instance.Subscribe(this, ref _emailHandle);
        GameEventBus.Instance.Subscribe(this, ref _codeHandle);
    }

    /// <summary>Gives the guest who plays this address, or goes on as its owner.</summary>
    public async Task<bool> LogIn(string address)
    {
        Address = address;
        var login = _app!.Get<LoginManager>();
        var result = await login.AttachWithUnverifiedEmail();
        // Only an AttachConflict leads on to the owner's login; any other error leaves owner null
        // and the failed result stands.
        if (
            !result.IsSuccessful
            && result.ErrorInfo.Error.Match<AttachConflict?>(found => found, _ => null) is { } owner
        )
            result = await login.LoginWithAttachConflictLoginCredentials(owner.LoginCredentials);
        return result.IsSuccessful;
    }

    public async void OnEvent(PromptEmailLoginEvent prompt)
    {
        var result = await prompt.LoginFlow.SubmitIdentifier(Address);
        if (!result.IsSuccessful)
            prompt.LoginFlow.Fail(result.ErrorInfo);
    }

    public async void OnEvent(PromptAuthCodeEvent prompt)
    {
        // The newest letter counts, as earlier ones may hold codes of earlier logins.
        if (!(await prompt.AuthCodeFlow.SubmitCode(Code().Match(_app!.Letters[^1].Text).Value)).IsSuccessful)
            prompt.AuthCodeFlow.Cancel();
    }

    [GeneratedRegex(@"\d{6}")]
    private static partial Regex Code();
}
