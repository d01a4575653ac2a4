using Brisko.Plenk.Services.Identity;

namespace Brisko.Authentication;

/// <summary>The social network as a way to log in. The app registers its settings, and a wrapper where it has one.</summary>
public sealed class PlenkDependencyAuthenticationFacebook : Core.Plenk.Dependency<PlenkDependencyAuthentication>
{
    public override void Init(Core.Plenk.Builder plenkBuilder)
    {
        plenkBuilder.SetFactory<FacebookWrapperBase>(_ => new FacebookWrapperNoOp());
        plenkBuilder.SetFactory(kit => new LoginChannelFacebook(
            kit.Get<FacebookWrapperBase>(),
            kit.Get<LoginChannelFacebookSettings>()
        ));
        plenkBuilder.AddDecorator<LoginChannels>(
            (kit, channels) =>
            {
                if (!channels.Exists(channel => channel.AuthenticationMethod == AuthenticationMethod.Facebook))
                    channels.Add(kit.Get<LoginChannelFacebook>());
                return channels;
            }
        );
    }
}
