Console.WriteLine("Lumavale");
