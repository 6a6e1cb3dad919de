import { join } from "node:path";

/** Where things lie in the home folder of a run. */
export function foldersOf(home: string) {
  const userData = join(home, "user_data");
  return {
    home,
    appData: home,
    userData,
    sessionData: userData,
    logs: join(userData, "logs"),
    crashDumps: join(userData, "Crashpad"),
    temp: join(home, "temp"),
    desktop: join(home, "Desktop"),
    documents: join(home, "Documents"),
    downloads: join(home, "Downloads"),
  };
}

/** Where in the home folder an update's file is put, in place of being run. */
export const INSTALLED_UPDATE = "installed_update";
