if (args.Length != 3)
{
    Console.Error.WriteLine("usage: Lumbrel.Content ASSETS PACKAGE FONTS");
    return 2;
}
Directory.CreateDirectory(args[1]);
return 0;
