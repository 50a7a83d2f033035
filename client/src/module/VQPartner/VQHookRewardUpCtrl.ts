import { CustomIndexEm, CustomKey, PopupType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { VQDogPlaceTbl } from "../../tbl";
import { PopupExecutor } from "../popup/PopupExecutor";
import { VQIdleRewardData } from "../VQIdleReward/VQIdleRewardData";

/** What the queue keeps of such a popup: it opens itself. */
interface Announcement {
  show(): void;
}

export interface PlaceChange {
  before: VQDogPlaceTbl;
  now: VQDogPlaceTbl;
}

/** Tells the player when the dog's road leads through richer country. */
export class VQHookRewardUpCtrl extends PopupExecutor<Announcement> {
  static get ins(): VQHookRewardUpCtrl {
    return single(VQHookRewardUpCtrl);
  }

  constructor() {
    super(PopupType.VQHookRewardUp);
    E.ins
      .on(EventName.INIT_SELFSETOVER, this, () => this.told ?? this.noteTold())
      .on(EventName.VQ_HANGUP_REWARD_MSG, this, (isFromRoad) => isFromRoad && this.checkPlace());
  }

  protected show(data: Announcement): void {
    data.show();
  }

  /** The country of which he knows, however long he has been away. */
  private get told(): number | undefined {
    return DC.getCustomData<number>(CustomIndexEm.VQDog, CustomKey.VQDogPlace);
  }

  private noteTold(): void {
    const { id } = VQIdleRewardData.ins.dogCfg;
    DC.setCustomData(CustomIndexEm.VQDog, CustomKey.VQDogPlace, id);
  }

  /** Said when he comes home with something, not in the middle of an exploration. */
  private checkPlace(): void {
    const before = VQDogPlaceTbl.getCfg(this.told ?? 0);
    const now = VQIdleRewardData.ins.dogCfg;
    if (!before || now.id <= before.id) return;
    this.noteTold();
    const data: Announcement = {
      show: () => this.openView(UINameConst.VQHookRewardUpView, { args: { before, now } }),
    };
    E.ins.event(EventName.START_POPUP, [PopupType.VQHookRewardUp, data]);
  }
}
