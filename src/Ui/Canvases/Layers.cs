/*
 * Gives code fixed layer numbers and checks them against the names that the engine knows.
 * ValidateLayers walks the table and only logs what differs, so one bad entry doesn't keep the
 * later ones from being checked.
 */
using Brisko.Core.QLogger;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>The layers of objects by their numbers, for cameras and masks.</summary>
public static class Layers
{
    public const int Default = 0;
    public const int TransparentFX = 1;
    public const int IgnoreRaycast = 2;
    public const int Water = 4;
    public const int UI = 5;
    public const int Dialog = 6;
    public const int NoDraw = 7;
    public const int Board = 8;
    public const int Debug = 31;

    /// <summary>
    /// A new constant needs a row here too, or ValidateLayers passes over it. The name must be
    /// spelled as the engine has it: "Ignore Raycast" has a space, which nameof can't give.
    /// </summary>
    private static readonly (string Name, int Number)[] All =
    [
        (nameof(Default), Default),
        (nameof(TransparentFX), TransparentFX),
        ("Ignore Raycast", IgnoreRaycast),
        (nameof(Water), Water),
        (nameof(UI), UI),
        (nameof(Dialog), Dialog),
        (nameof(NoDraw), NoDraw),
        (nameof(Board), Board),
        (nameof(Debug), Debug),
    ];

    /// <summary>Templates name layers as the engine does: both must mean the same.</summary>
    public static void ValidateLayers()
    {
        foreach (var (name, number) in All)
        {
            // An unknown name and a wrong number are told apart: if Board were found as 9, the log
            // would show 8 against 9.
            if (NumberedNames.ObjectLayers.Find(name) is not { } known)
                Log<NumberedNames>.Error($"Cannot find named layer: {name}");
            else if (known != number)
                Log<NumberedNames>.Error("Layer.{0} value {1} does not match editor value {2}", name, number, known);
        }
    }
}
