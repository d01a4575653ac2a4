global using Brisko.Core.Util;
global using Lexaloo.Common.Identifiers;
