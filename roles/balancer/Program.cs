Console.Error.WriteLine("crossfray-balancer: this role is not built yet.");
return 1;
