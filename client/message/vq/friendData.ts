import { FriendBondState } from "../enums";
import { cOtherUserData } from "./userInfo";

/** The part of a dog's record that friends see. */
export class partnerDataBase {
  id = 0;
  isOpenInteract = false;
  moodNum = 0;
  moodTime = 0;
  sNum = 0;
  sTime = 0;
  giTime = 0;
  dieTime = 0;
  iLv = 0;
  fLv = 0;
  nuveNum = 0;
  hfArr: number[] = [];
}

export class cFriendData extends cOtherUserData {
  online = 0;
  degree = 0; // of friendship
  isBind: FriendBondState = FriendBondState.None;
  bindTime = 0; // when the bond was given up
  intimacy = 0; // with the friend's dog
  dogData = new partnerDataBase();
  unionName = "";
  unionId = "";
  sendItem: Record<string, number> = {}; // gifts sent today, by item
  sendItemTime = 0;
  feedPartnerTime = 0;
  offTime = 0; // when he was last seen
}

/** What the player has done to other players' dogs. A count belongs to the day of its time. */
export class partnerNumData {
  nuveNum = 0; // praises
  nuveTime = 0;
  praised: string[] = []; // whose dogs
  feedNum = 0;
  feedTime = 0;
  interactNum = 0;
  interactTime = 0;
  shareTime = 0; // when he last invited others to a dog
}
