namespace Lexaloo.Wire;

/// <summary>What a page of news is made of.</summary>
public enum CommsModuleType
{
    Invalid,
    CommsButtonModule,
    CommsDefinitionModule,
    CommsImageModule,
    CommsSpacerModule,
    CommsTextModule,
    CommsVideoModule,
}
