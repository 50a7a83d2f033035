/** The records of the tips about other players, the arena and formations. */
import { enumArenaType } from "../../../../message/enums";
import type { OtherDataGS2C } from "../../../../message/game/OtherDataGS2C";
import { EventName } from "../../../manager/EventName";
import type { AttrPair } from "../../../tbl";
import { TipsDataBase } from "../TipsDataBase";

const DEFAULT_FORMATION = 1;

export class VQTipsPlayerInfoData extends TipsDataBase {
  readonly eventName = EventName.VQ_PLAYER_INFO;
  playerInfo: OtherDataGS2C | null = null;
  guildName = "";

  override reset(): void {
    this.playerInfo = null;
    this.guildName = "";
  }
}

export class VQArenaChallengListData extends TipsDataBase {
  readonly eventName = EventName.VQ_ARENA_CHALLENG_LIST;
  /** Kept across resets: the page that comes back as a `preTipEvent` is of the same arena. */
  arenaType = enumArenaType.common;
}

export class VQArenaDialogData extends TipsDataBase {
  readonly eventName = EventName.VQ_ARENA_DIALOG;
  /** Kept across resets. */
  arenaType = enumArenaType.common;
}

export class VQArenaRankRewardData extends TipsDataBase {
  readonly eventName = EventName.VQ_ARENA_RANK_REWARD;
}

export class VQArenaTargetRewardData extends TipsDataBase {
  readonly eventName = EventName.VQ_ARENA_TARGET_REWARD;
}

export class VQTipsPropCompareData extends TipsDataBase {
  readonly eventName = EventName.VQ_PROP_COMPARE;
  selfPropData: AttrPair[] | null = null;
  otherPropData: AttrPair[] | null = null;

  override reset(): void {
    this.selfPropData = this.otherPropData = null;
  }
}

export class VQTipsPropDetailData extends TipsDataBase {
  readonly eventName = EventName.VQ_PROP_DETAIL;
}

/** A formation over one button. The feature that shows it names the event, and hears it. */
export class TipsUserShipData extends TipsDataBase {
  formationType = DEFAULT_FORMATION;
  /** Kept across resets. */
  enterBtnLable = "挑战";
  info: unknown = null;

  constructor(readonly eventName: string) {
    super();
  }

  override reset(): void {
    this.title = "";
    this.data = this.info = null;
    this.formationType = DEFAULT_FORMATION;
  }
}
