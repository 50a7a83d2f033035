/** The records of the tips about items, equipment and rewards. */
import type { Callback } from "../../../../../engine/core";
import type { EquipGS2C } from "../../../../message/game/EquipGS2C";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import type { AttrPair, ItemKey, ItemPair } from "../../../tbl";
import type { ItemTipsExtra } from "../../item/RewardCell";
import { TipsDataBase } from "../TipsDataBase";

/** What `showVQTips` fills. */
export abstract class KeyTipsData extends TipsDataBase {
  cfgId: ItemKey | null = null;
  extraData: ItemTipsExtra | null = null;
  /** The edges of what was tapped, on the UI root: the box leaves that free. */
  beside: { top: number; bottom: number } | null = null;

  override reset(): void {
    this.cfgId = this.extraData = this.beside = null;
  }
}

export class VQTipsNormalData extends KeyTipsData {
  readonly eventName = EventName.TIPS_NORMAL_DETAIL_VIEW;
}

/** Opens the same view; the pool hands out `VQTipsNormalData`. */
export class TipsNormalDetailData extends VQTipsNormalData {
  id: number | null = null;

  override reset(): void {
    super.reset();
    this.id = null;
  }
}

/** Equipment as the table has it, not a piece of the player's. */
export class VQTipsEquipData extends KeyTipsData {
  readonly eventName = EventName.VQ_TIPS_EQUIP_NOGET_VIEW;
}

export class VQTipsPetData extends KeyTipsData {
  readonly eventName = EventName.VQ_TIPS_PET_NOGET_VIEW;
}

export class VQTipsBadgeData extends KeyTipsData {
  readonly eventName = EventName.VQ_TIPS_BADGE_VIEW;
}

export class VQQiZhenTipsData extends TipsDataBase {
  readonly eventName = EventName.VQ_SHOW_QI_ZHEN_TIPS_VIEW;
  cfgId: number | null = null;

  override reset(): void {
    this.cfgId = null;
  }
}

export class VQTipsFragmentComposeData extends TipsDataBase {
  readonly eventName = EventName.TIPS_FRAGMENT_COMPOSE_VIEW;
  /** The fragment's item id. */
  id: number | null = null;

  override reset(): void {
    this.id = null;
  }
}

export class VQTipsNewEquipData extends TipsDataBase {
  readonly eventName = EventName.VQ_NEW_EQUIP_VIEW;
  override isAutoOpen = true;
  override readonly isAwaited = false;
  newEquips: EquipGS2C[] = [];

  override reset(): void {
    this.newEquips = [];
  }
}

/** Rewards over one button. */
export class TipsItemData extends TipsDataBase {
  readonly eventName = EventName.TIPS_ITEM_VIEW;
  context = "";
  btnConfirmName = "确定";
  /** Off: the button leaves the window open, and only `TIPS_CLOSE` closes it. */
  isAllowAutoClose = true;
  btnConfirmHandle: Callback | null = null;
  reward: ItemPair[] = [];

  override reset(): void {
    this.context = "";
    this.btnConfirmName = "确定";
    this.isAllowAutoClose = true;
    this.btnConfirmHandle = null;
    this.reward = [];
  }
}

export class TipsPickItemData extends TipsDataBase {
  readonly eventName = EventName.TIPS_PICK_ITEM_DATA;
  uuid = 0;
  id = 0;

  override reset(): void {
    this.title = this.data = "";
    this.uuid = this.id = 0;
  }
}

export class TipsRandomRewardData extends TipsDataBase {
  readonly eventName = EventName.TIPS_RANDOM_REWARD;
  /** Kept across resets. */
  extraData: unknown = undefined;

  override show(): void {
    E.untyped.event(this.eventName, [this, this.extraData]);
  }
}

export class TipsDecomposeData extends TipsDataBase {
  readonly eventName = EventName.TIPS_DECOMPOSE_VIEW;

  override reset(): void {
    this.title = "分解";
  }
}

export class TipsUpgradeData2 extends TipsDataBase {
  readonly eventName = EventName.TIPS_UPGRADE_VIEW2;
  propData: AttrPair[] = [];

  override reset(): void {
    this.propData = [];
  }
}

export class TipsBsPurifyData extends TipsDataBase {
  readonly eventName = EventName.TIPS_BS_PURIFY_VIEW;
  cfgId = 0;

  override reset(): void {
    this.cfgId = 0;
  }
}
