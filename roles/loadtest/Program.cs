Console.Error.WriteLine("crossfray-loadtest: this role is not built yet.");
return 1;
