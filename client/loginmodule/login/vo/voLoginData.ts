/** One line of the game server's role list. */
export interface RoleData {
  index: number;
  nickName: string;
  /** The platform's head image. */
  headUrl: string;
  headIcon: string;
  lv: number;
  svrId: number;
  offTime: number;
  ID: number;
  /** When the cancellation of the account takes effect. */
  zhuxiaoET: number;
}

export class voLoginData {
  /** The server's time when it admitted the account. */
  serverTime = 0;
  readonly roleDatas: RoleData[] = [];
  isnewcomer = false;
  /** Switches between commas; "1" in the fourth place turns rewarded adverts on. */
  clientStr = "";
}

/** Nothing is defaulted: a number that is missing or malformed reads as NaN. */
export function readRoleData(line: string): RoleData {
  const fields = line.split(" ");
  const [, nickName, headUrl, headIcon] = fields;
  const number = (at: number) => parseInt(fields[at], 10);
  return {
    index: number(0),
    nickName,
    headUrl,
    headIcon,
    lv: number(4),
    svrId: number(5),
    offTime: number(6),
    ID: number(7),
    zhuxiaoET: number(8),
  };
}
