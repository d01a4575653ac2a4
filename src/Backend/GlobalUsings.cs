global using Lexaloo.Common.Identifiers;
