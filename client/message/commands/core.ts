import type { TextCheckKind } from "../enums";
import type { OpenRewards } from "../game/UserDataGS2C";
import type { InventoryText, Json } from "../json";
import type { OneQuestionnaireData } from "../vq/questionnaire";
import type { eCmdType } from "./eCmdType";
import type { Command, OneWay, Push } from "./layout";

/** A change of the player's power, as the notice shows it. */
export interface PowerChange {
  oldPower: number;
  newPower: number;
}

export interface CoreCommands {
  /** Carries a record message in either direction, one character a byte. */
  [eCmdType.oldMsg]: {
    value: [msgId: number];
    strvalue: [bytes: string];
    value2: [msgId: number];
    value1: [bytes: string];
  };
  /** Asks whether the connection still lives. */
  [eCmdType.heartbeat]: Command;
  /** The day has changed. */
  [eCmdType.kuatian]: Push;
  /** Refuses a record message; the error text is a code or a sentence. */
  [eCmdType.errCode]: Push;
  /** Replaces one record by name, such as "VQ_SkillTree". */
  [eCmdType.userDataRefresh]: {
    value: never;
    strvalue: never;
    value2: [result: number];
    value1: [name: string, record: Json<Record<string, number>>];
  };
  /** Changed fields of the player record, as `changeData` takes them. */
  [eCmdType.userDataChg]: {
    value: never;
    strvalue: never;
    value2: [result: number];
    value1: [name: string, ...fieldsAndTexts: string[]];
  };
  /** Makes the role. Its creation time goes ahead of the reply, as `userDataChg`. */
  [eCmdType.userCreate]: Command;
  /** Asks for the deletion in a week, or calls it off. Also pushed at each login; 0 when none is due. */
  [eCmdType.deleteAccount]: Command<{ value: [withdraws: number]; numbers: [deletesAt: number] }>;
  /** Analytics. */
  [eCmdType.shushu_client]: OneWay<{
    value: [extra: number];
    strvalue: [event: string, label1: string, label2: string, label3: string, extra: string];
  }>;
  /** The result is 1 when the text may be used. */
  [eCmdType.channelTextCheck]: Command<{
    value: [kind: TextCheckKind];
    strvalue: [text: string];
    numbers: [kind: TextCheckKind];
    texts: [text: string];
  }>;
  /** Buys coins for jade. */
  [eCmdType.z7z8_buy]: Command<{
    value: [kind: 1, boughtSoFar: number, count: number];
    numbers: [kind: number, mpCount: number];
    texts: [inv: InventoryText];
  }>;
  [eCmdType.questionnaire]: Command<{
    value: [group: number];
    strvalue: [...answers: Json<OneQuestionnaireData>[]];
    numbers: [group: number];
  }>;
  /** Claims the rewards of opened functions; without any it only asks what is taken. */
  [eCmdType.openReward]: Command<{
    value: [...functionIds: number[]];
    texts: [rewards: Json<OpenRewards>, inv?: InventoryText];
  }>;
  /** Refused for ordinary accounts. */
  [eCmdType.gm]: Command<{ strvalue: [commandLine: string]; texts: [output: string] }>;
}
