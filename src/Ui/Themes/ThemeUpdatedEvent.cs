using Brisko.EventBus.Interfaces;

namespace Lexaloo.Ui;

/// <summary>What shows a feature's theme looks again.</summary>
public sealed record ThemeUpdatedEvent(ThemeUpdateType UpdateType, ThemedFeature ThemedFeature, string? ThemeKey)
    : IEvent;
