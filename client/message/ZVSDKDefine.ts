/** What the page can ask of the platform, by the names that cross the bridge. */
enum Operation {
  init = "init",
  login = "login",
  logout = "logout",
  report = "report",
  pay = "pay",
  advert = "advert",
  switchAccount = "switchAccount",
  exitApp = "exitApp",
  getProductId = "getProductId",
}

enum Code {
  Success = 0,
  /** The player has backed out. */
  Cancelled = 1,
  Failed = 2,
  /** This host cannot do it. */
  Unsupported = 3,
}

/** The bridge's constants. They are protocol between page, app and platform: never change one. */
export const ZVSDKDefine = {
  Operation,
  Code,
  /** The page's global through which the app takes calls. */
  SHELL: "zvShell",
  /** The page's global function to which the app gives its answers. */
  RECEIVER: "zvShellAnswer",
} as const;

export type { Code as ZVSDKCode, Operation as ZVSDKOperation };

export type Fields = Record<string, string | number>;

/** What the platform answers to every operation. */
export interface ZVSDKResult {
  code: Code;
  /** Why not, in words for the player. */
  msg?: string;
  data?: Record<string, unknown>;
}
