namespace Brisko.Ads.Engine;

public enum AdCreativeType
{
    None,
    Image,
    Video,

    /// <summary>It plays.</summary>
    Rich,
    ThirdParty,
    Dap,
    Dap_With_FullScreen_Ad,
    Qac_Configuration,

    /// <summary>A question for consent.</summary>
    Cmp,
}
