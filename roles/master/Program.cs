Console.Error.WriteLine("crossfray-master: this role is not built yet.");
return 1;
