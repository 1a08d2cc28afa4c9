Console.Error.WriteLine("crossfray-peer: this role is not built yet.");
return 1;
