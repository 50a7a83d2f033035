/** The records of what has just been gained. They are queued with `START_POPUP`, not shown at once. */
import type { Callback } from "../../../../../engine/core";
import type { DeputyGS2C } from "../../../../message/game/DeputyGS2C";
import { EventName } from "../../../manager/EventName";
import type { AttrPair } from "../../../tbl";
import { GetNewFrom } from "../../VQFly/GetNewFrom";
import { TipsDataBase } from "../TipsDataBase";

export enum GetNewArtifactStyle {
  /** A copy waits to be identified. */
  GetNew = 0,
  Identify = 1,
}

export enum GetNewAntiqueStyle {
  GetNew = 0,
}

/**
 * The resets of the subclasses do not call `super.reset()`, so whatever they inherit from
 * `TipsDataBase`, such as `title` or `data`, is not touched by them.
 */
abstract class Gain extends TipsDataBase {
  override readonly isAwaited = false;
}

export class VQFunctionOpenData extends Gain {
  readonly eventName = EventName.VQ_FUNCTION_OPEN_VIEW;
  id = 0;
  /** Runs when the window is done. */
  callBack: Callback | null | undefined = null;

  override reset(): void {
    this.id = 0;
    // Dropped with the rest, or a record used again would still carry the callback of its previous
    // opener.
    this.callBack = null;
  }
}

export class VQTipsLvUpData extends Gain {
  readonly eventName = EventName.VQ_ROLE_LV_UP_TIP;
  oldLv = 0;
  newLv = 0;
  oldProps: AttrPair[] = [];
  newProps: AttrPair[] = [];

  override reset(): void {
    this.oldLv = this.newLv = 0;
    // A new array rather than an emptied one: whoever still holds the earlier list keeps its
    // contents.
    this.oldProps = [];
    this.newProps = [];
  }
}

export class VQGetNewPetData extends Gain {
  readonly eventName = EventName.PET_GET_NEW;
  from = GetNewFrom.LotteryMsg;
  newPetInfo: DeputyGS2C | null = null;

  override reset(): void {
    // Returns to `LotteryMsg` and not to null, so a pet whose origin is not filled in counts as
    // coming from there.
    this.from = GetNewFrom.LotteryMsg;
    this.newPetInfo = null;
  }
}

export class VQGetNewAntiqueData extends Gain {
  readonly eventName = EventName.VQ_ANTIQUE_GET_NEW;
  id: number | null = null;
  from: GetNewFrom | null = GetNewFrom.LotteryMsg;
  style = GetNewAntiqueStyle.GetNew;

  override reset(): void {
    this.id = this.from = null;
    this.style = GetNewAntiqueStyle.GetNew;
  }
}

export class VQGetNewArtifactData extends Gain {
  readonly eventName = EventName.VQ_GET_NEW_ARTIFACT;
  id = 0;
  from: GetNewFrom | null = null;
  /** Skips the entrance and shows the results at once. */
  isAuto = false;
  style = GetNewArtifactStyle.GetNew;

  override reset(): void {
    this.id = 0;
    this.from = null;
    // Left at true, it would make the next artifact skip its entrance as well.
    this.isAuto = false;
    this.style = GetNewArtifactStyle.GetNew;
  }
}

export class VQCollectionGetNewData extends Gain {
  readonly eventName = EventName.VQ_COLLECTION_GET_NEW;
  /** The collectible's own id, not its table's. */
  id = "";
  from: GetNewFrom | null = null;

  /**
   * Both fields have to be filled again after this, since neither keeps a usable value.
   */
  override reset(): void {
    this.id = "";
    this.from = null;
  }
}
