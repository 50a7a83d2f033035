import { GameSocketManager } from "../../../loginmodule/manager/GameSocketManager";
import {
  GetOtherDataC2GS,
  GetOtherDataGS2C,
  type OtherDataGS2C,
} from "../../../message/game/OtherDataGS2C";
import { sendOnce } from "../../manager/ask";
import { EventName } from "../../manager/EventName";
import { single } from "../../single";
import { FGUITipsManager } from "../Tips/FGUITipsManager";

/** Starts the tag of a request whose answer opens the card; the guild's name follows it. */
const CARD_TAG = "card:";
/** A whole record is large, and an evening shows hundreds of players. */
const MOST_KEPT = 50;

/** Fetches other players' records. */
export class OtherPlayerMgr {
  static get ins(): OtherPlayerMgr {
    return single(OtherPlayerMgr);
  }

  /** The latest record of each by user name, of the players who were asked for last. */
  readonly otherDataArr: Record<string, OtherDataGS2C> = {};
  /** Their names, the latest last. They are numbers, by which a record's keys would be sorted. */
  private readonly lastAsked = new Set<string>();

  constructor() {
    GameSocketManager.ins.onRecord(GetOtherDataGS2C, this, this.onOtherData);
  }

  /**
   * Shows the player's card when his record comes; with `isQuiet` the caller hears
   * `GetOtherDataGS2C` itself. The record has no guild: whoever knows its name passes it.
   */
  getOtherInfo(username: string, isQuiet = false, guildName = ""): void {
    const request = new GetOtherDataC2GS();
    request.usernameArr = [username];
    request.z7z8Str = isQuiet ? "" : CARD_TAG + guildName;
    sendOnce(request);
  }

  private onOtherData({ otherDataArr, z7z8Str }: GetOtherDataGS2C): void {
    const players = otherDataArr.map((player) => player.copyOne());
    for (const player of players) {
      this.otherDataArr[player.username] = player;
      this.lastAsked.delete(player.username);
      this.lastAsked.add(player.username);
    }
    for (const oldest of [...this.lastAsked].slice(0, -MOST_KEPT)) {
      delete this.otherDataArr[oldest];
      this.lastAsked.delete(oldest);
    }
    if (!z7z8Str.startsWith(CARD_TAG) || players.length === 0) return;
    const card = FGUITipsManager.ins.getData(EventName.VQ_PLAYER_INFO);
    card.playerInfo = players[0];
    card.guildName = z7z8Str.slice(CARD_TAG.length);
    card.show();
  }
}
