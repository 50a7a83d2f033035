/** A command to the game server. */
export class cmdC2G {
  /** A member of `eCmdType`. */
  mType = 0;
  value: number[] = [];
  strvalue: string[] = [];
}

/** The game server's reply to a command, or its push. */
export class changeG2C {
  /** A member of `eCmdType`. */
  mType = 0;
  value1: string[] = [];
  /** The first number is the outcome: 0 is a failure. */
  value2: number[] = [];
}

/** Carries the account's login to the servers. */
export class loginC2L2D {
  channelID = 0;
  /** The login result as JSON text. It holds secrets: never log it. */
  accName = "";
  version = "";
  /** Empty, except for an entry under maintenance. */
  sign = "";
}

/** The game server's answer to `loginC2L2D`. */
export class loginG2C {
  /** The event under which the socket manager raises it. */
  static readonly KEY = "loginG2C";

  res = false;
  errOrkey = "";
  /** A JSON list of texts: element 3 is the server time, each one after it a role. */
  role = "";
}

export type Envelope = cmdC2G | changeG2C | loginC2L2D | loginG2C;
export type EnvelopeType<T extends Envelope = Envelope> = new () => T;
