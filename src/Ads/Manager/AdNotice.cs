using Brisko.EventBus.Interfaces;

namespace Brisko.Ads.Engine;

/// <summary>Something has become of an ad. Everybody in the app may hear it.</summary>
public sealed record AdNotice(AdSlotType Kind, string SlotName, AdMoment Moment, AdEventArgs Args) : IEvent;
