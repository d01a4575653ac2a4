using Brisko.EventBus.Interfaces;

namespace Lexaloo.Ui;

/// <summary>A page has been scrolled so far into its beginning, from 0 to 1.</summary>
public sealed record NormalizeScrollEvent(float NormalizeScrollValue) : IEvent;
