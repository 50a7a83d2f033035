import { PopupType } from "../../../message/enums";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { VQDogPlaceTbl } from "../../tbl";
import { crossOut, isKnown, toldKeys } from "../popup/ledger";
import { PopupExecutor } from "../popup/PopupExecutor";
import { VQIdleRewardData } from "../VQIdleReward/VQIdleRewardData";

export interface PlaceChange {
  before: VQDogPlaceTbl;
  now: VQDogPlaceTbl;
}

/** Of which country he knew, and through which the road leads now. */
type Step = readonly [before: number, now: number];

/** Tells the player when the dog's road leads through richer country. */
export class VQHookRewardUpCtrl extends PopupExecutor<Step> {
  static get ins(): VQHookRewardUpCtrl {
    return single(VQHookRewardUpCtrl);
  }

  constructor() {
    super(PopupType.VQHookRewardUp);
    E.ins
      .on(EventName.INIT_SELFSETOVER, this, () => {
        if (this.told === undefined) crossOut(PopupType.VQHookRewardUp, currentPlace().id);
      })
      .on(EventName.VQ_HANGUP_REWARD_MSG, this, (isFromRoad) => isFromRoad && this.checkPlace());
  }

  canWait(): boolean {
    return true;
  }

  owes(step: Step): [number, Step] {
    return [step[1], step];
  }

  /** Several changes are one. */
  join(steps: readonly Step[]): Step {
    return [steps[0][0], steps[steps.length - 1][1]];
  }

  protected show([from, to]: Step): void {
    const [before, now] = [from, to].map((id) => VQDogPlaceTbl.getCfg(id));
    if (before && now) this.openView(UINameConst.VQHookRewardUpView, { args: { before, now } });
    else this.finish();
  }

  /** The country of which he knows, however long he has been away. */
  private get told(): number | undefined {
    return toldKeys(PopupType.VQHookRewardUp).map(Number).at(-1);
  }

  /** Said when he comes home with something, not in the middle of an exploration. */
  private checkPlace(): void {
    const { told = 0 } = this;
    const { id } = currentPlace();
    if (told > 0 && id > told && !isKnown(PopupType.VQHookRewardUp, id))
      E.ins.event(EventName.START_POPUP, [PopupType.VQHookRewardUp, [told, id]]);
  }
}

const currentPlace = (): VQDogPlaceTbl => VQIdleRewardData.ins.dogCfg;
