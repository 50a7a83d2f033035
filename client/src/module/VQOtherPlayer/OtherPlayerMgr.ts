import { GameSocketManager } from "../../../loginmodule/manager/GameSocketManager";
import {
  GetOtherDataC2GS,
  GetOtherDataGS2C,
  type OtherDataGS2C,
} from "../../../message/game/OtherDataGS2C";
import { eCmdType, fromJson } from "../../../message/commands";
import { game } from "../../game";
import { ask, sendOnce } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { standingHere } from "../../manager/FGUI";
import { single } from "../../single";
import { FGUITipsManager } from "../Tips/FGUITipsManager";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";

/** Starts the tag of a request whose answer opens the card; the guild's name follows it, if known. */
const CARD_TAG = "card:";
const UNKNOWN_GUILD = "?";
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
  /** Whose card is to be shown: of two heads in quick succession the latter's, where he has tapped it. */
  private isWanted = (_: string) => false;

  constructor() {
    GameSocketManager.ins.onRecord(GetOtherDataGS2C, this, this.onOtherData);
  }

  /**
   * Shows the player's card when his record comes; with `isQuiet` the caller hears
   * `GetOtherDataGS2C` itself. The record has no guild: whoever knows its name passes it, or an
   * empty text for none.
   */
  getOtherInfo(username: string, isQuiet = false, guildName = UNKNOWN_GUILD): void {
    if (!isQuiet) this.isWanted = standingHere(username);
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
    const guildName = z7z8Str.slice(CARD_TAG.length);
    if (guildName === UNKNOWN_GUILD) this.showWithGuild(players[0]);
    else this.showCard(players[0], guildName);
  }

  /** The own guild is at hand; of others the friends' search knows it. */
  private showWithGuild(player: OtherDataGS2C): void {
    const { username } = player;
    const { ins } = VQGuildMgr;
    if (ins.inGuild && (username === DC.selfVo.username || ins.getGuildMemberData(username)))
      return this.showCard(player, ins.selfGuildInfo?.fName ?? "");
    if (username === DC.selfVo.username) return this.showCard(player, "");
    const onFailed = () => this.showCard(player, "");
    ask(
      this,
      eCmdType.findFriend,
      { strvalue: [username], quiet: true, onFailed },
      ({ value1: [, found] }) => {
        const face = fromJson(found)?.find((one) => one.username === username);
        this.showCard(player, face?.unionName ?? "");
      },
    );
  }

  private showCard(player: OtherDataGS2C, guildName: string): void {
    // He has been called to a duel meanwhile: the card would wait under the way back.
    if (!this.isWanted(player.username) || game.VQFightMgr?.ins.isDueling) return;
    const card = FGUITipsManager.ins.getData(EventName.VQ_PLAYER_INFO);
    card.playerInfo = player;
    card.guildName = guildName;
    card.show();
  }
}
