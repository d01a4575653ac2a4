namespace Brisko.Authentication;

/// <summary>Packages add their channel by decorating this.</summary>
public sealed class LoginChannels : List<LoginChannelBase>;
