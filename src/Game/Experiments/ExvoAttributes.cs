/*
 * Gathers the key and value pairs by which experiments pick their players. Collect starts with
 * facts about the app and device, adds the system version if there is one, and then lets each
 * registered provider add its own or replace what is there. The dictionary is built anew at each
 * call, so changed values show up in the next one.
 */
using System.Globalization;
using Brisko.Core.Platform;
using Brisko.Core.QLogger;
using Lexaloo.App;

namespace Lexaloo.Game;

/// <summary>What is told about the device and the player, so that experiments can choose them.</summary>
public sealed class ExvoAttributes(AppInfo appInfo, DeviceInfoBase deviceInfo, Func<bool> isInSocialNetwork)
{
    /// <summary>
    /// Asked in the order they were added, so for a key given twice the last provider wins.
    /// </summary>
    private readonly List<IExvoCustomAttributesProvider> _providers = [];

    public void Add(IExvoCustomAttributesProvider provider) => _providers.Add(provider);

    public Dictionary<string, string> Collect()
    {
        var system = deviceInfo.OperatingSystemVersion;
        var memory = deviceInfo.DeviceMemoryMB.ToString(CultureInfo.InvariantCulture);
        // Values are text and their spelling differs: the Boolean strings here are "True" and
        // "False", but is64bit is written in lower case. The language gets a hyphen, as in pt-BR
        // for pt_BR. The memory goes out under two keys.
        var attributes = new Dictionary<string, string>
        {
            ["request.custom.client_language"] = deviceInfo.SupportedLanguage(),
            ["request.custom.language"] = deviceInfo.LocaleCode.Replace('_', '-'),
            ["request.custom.device"] = deviceInfo.DeviceModel,
            ["request.custom.replay"] = bool.TrueString,
            ["request.custom.rn_4_tabs"] = bool.TrueString,
            ["request.custom.total_device_memory_mb"] = memory,
            ["request.custom.max_memory"] = memory,
            ["request.custom.version"] = appInfo.BuildVersion,
            ["request.custom.device_id"] = deviceInfo.DeviceUniqueIdentifier,
            ["request.custom.ci_name"] = appInfo.ShortSkuName,
            ["request.custom.fb_connect"] = $"{isInSocialNetwork()}",
            ["request.custom.cpuarchitecture"] = deviceInfo.CPUArchitectureName,
            ["request.custom.is64bit"] = deviceInfo.Is64Bit() ? "true" : "false",
        };
        // Without a known version the four keys are left out rather than sent empty.
        if (system is not null)
        {
            var major = system.Major.ToString(CultureInfo.InvariantCulture);
            attributes["request.client.os_major_version"] = major;
            attributes["request.custom.os_major_version"] = major;
            attributes["request.custom.os_version"] = system.ToString();
            attributes["request.custom.osVersion"] = system.ToString();
        }
        // Comes last, so that providers can override the values above.
        foreach (var provider in _providers)
            AddThoseOf(provider, attributes);
        return attributes;
    }

    private static void AddThoseOf(IExvoCustomAttributesProvider provider, Dictionary<string, string> attributes)
    {
        var name = provider.GetType().Name;
        // One provider's exception is logged and doesn't stop the others. Pairs it gave before
        // failing stay in the dictionary.
        try
        {
            foreach (var (key, value) in provider.ProvideAttributes())
            {
                // Checked for the warning alone; the new value is written either way.
                if (attributes.ContainsKey(key))
                {
                    Log<ExvoManager>.Warn(
                        "{0}: {1} already exists and will be overridden by value from {2}",
                        "GetCustomAttributes",
                        key,
                        name
                    );
                }
                attributes[key] = value;
            }
        }
        catch (Exception e)
        {
            Log<ExvoManager>.Error(
                e,
                "{0}: {1} threw exception in {2}",
                "GetCustomAttributes",
                name,
                "ProvideAttributes"
            );
        }
    }
}
