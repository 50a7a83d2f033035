import type { PayVo, RoleInfo } from "./records";

/** What a text is for; a platform checks each by its own rules. */
export enum MsgCheckType {
  guildName = 1,
  guildDeclaration = 2,
  guildNotice = 3,
  guildMail = 4,
  roleName = 5,
  guildDescription = 6,
  personalMail = 7,
  other = 8,
}

export type Verdict = (success: boolean) => void;

/** The SDK object that a channel installs. A platform may lack whatever is optional here. */
export interface baseSdk {
  readonly channelId: number;
  /** Calls back once, with the result that goes to the login service as JSON. */
  login(params: unknown, callback: (result: object) => void): void;
  logout(text: string): void;

  userHeadUrl?: string;
  userNickName?: string;
  /** The game was entered from the platform's side bar. */
  isJoinFormSideBar?: boolean;
  /** The analytics tracker. */
  shushu?: { track(name: string): void };

  dataPlacement?(code: number): void;
  customEventApp?(key: string): void;
  msgCheck?(request: { type: MsgCheckType; content: string }, callback: Verdict): void;
  /** Checks a chat line (`ui`) before it is sent. */
  chatReceive?(request: { nickName: string; ui: string }, callback: Verdict): void;
  iplocation?(text: string, callback: (region: string) => void): void;
  reportRole?(role: RoleInfo): void;
  /** Tells whether the player has paid. The goods come from the game server. */
  pay?(order: PayVo, callback: Verdict): void;
  /** Plays a rewarded advertisement, and tells whether it was watched to its end. */
  showAdvert?(key: string | number, callback: Verdict): void;
  openQuestionnaire?(): void;
}

declare global {
  var zvh5sdk: baseSdk | undefined;
}
