/*
 * Gives each kind of event its own behaviour on the shared event screen. The base class does
 * nothing on most calls, so a kind overrides just what differs. Some kinds hand over to a further
 * screen that takes the answer, others send waEvent themselves and react to the reply in
 * onWaEvent. The handlers are chosen by type from the table at the end, and each one works on the
 * view and the event it was made with.
 */
import { eCmdType } from "../../../../message/commands";
import { DifengEventType } from "../../../../message/enums";
import type { InventoryAddGS2C } from "../../../../message/game/Inventory";
import { crackArt, type UI_VQDiFengEventView } from "../../../../res/ui/VQDifeng";
import { ask } from "../../../manager/ask";
import { type FUIBase, UINameConst } from "../../../manager/FGUI";
import type { VQDifengEventTbl } from "../../../tbl";
import { ServerTime } from "../../../utils/ServerTime";
import { FloatEffect } from "../../floatText/FloatEffect";
import { restsUntil } from "../rules";
import { VQDifengCtr, type WaEventReply } from "../VQDifengCtr";
import { answerAndClose, openEventScreen } from "./eventLook";

/** What one kind of event does on the event screen. */
export class VQDiFengEventBase {
  constructor(
    protected readonly view: FUIBase<UI_VQDiFengEventView>,
    protected readonly cfg: VQDifengEventTbl,
  ) {}

  /**
   * The text lives in the view's own field, so reading it back gives what is on the screen.
   */
  get desc(): string {
    return this.view.ui.m_desc.text;
  }

  set desc(text: string) {
    this.view.ui.m_desc.text = text;
  }

  refresh(_isCompleted: boolean): void {}

  loadBg(): void {
    this.view.ui.m_bg.url = crackArt("complete");
  }

  /** Once, when the whole of it is there. */
  _onAwake(): void {}
  onDestroy(): void {}
  onClickBtn(): void {}
  onWaEvent(_msg: WaEventReply, _inv: InventoryAddGS2C): void {}
}

class RewardEvent extends VQDiFengEventBase {
  override onClickBtn(): void {
    // Nothing is claimed here: the reward is taken on the next screen, where the dog finds it.
    openEventScreen(UINameConst.VQDiFengDiscoverGouTouJinView, this.cfg);
    this.view.close();
  }
}

class ArtifactShowEvent extends VQDiFengEventBase {
  /** He has taken one of them; nobody has noted which. */
  override refresh(isCompleted: boolean): void {
    this.view.ui.m_rewards.visible = !isCompleted;
  }

  override onClickBtn(): void {
    // The choice of one antique, and the command that goes with it, are left to that screen.
    openEventScreen(UINameConst.VQDiFengSelectArtifactView, this.cfg);
    this.view.close();
  }
}

class TreasureBoxEvent extends VQDiFengEventBase {
  override refresh(isCompleted: boolean): void {
    if (isCompleted) this.view.ui.m_icon.icon = "dynamic/prop/chest3Open.png";
  }

  override onClickBtn(): void {
    // The window stays open, so that the lid can be seen opening when the reply comes.
    ask(this.view, eCmdType.waEvent, { value: [this.cfg.id, 0] });
  }

  override onWaEvent(): void {
    // Closes when the animation has ended, not with the reply.
    this.view.ui.m_t0.play(() => this.view.close());
  }
}

/** It fills up again, and lies under a seal until then. */
class CDEvent extends VQDiFengEventBase {
  /**
   * Computed at each reading, so a new state of the cave counts at once. A rest begun at 10000
   * with a fightCD of 3600 ends at 13600; an event that has not rested gives 0, which leaves the
   * seal off.
   */
  private get sealedUntil(): number {
    return restsUntil(VQDifengCtr.ins.getWaDataByEvtId(this.cfg.id), this.cfg);
  }

  override refresh(): void {
    const { m_seal, m_btn } = this.view.ui;
    m_seal.visible = m_btn.grayed = this.sealedUntil > ServerTime.serverTime;
    // At the end of the countdown it refreshes itself, which lifts the seal without the window
    // being opened again.
    m_seal.m_time.until(this.sealedUntil, { onEnd: () => this.refresh() });
  }

  override onClickBtn(): void {
    // The time is compared again at the tap, and a tap that comes too early gets a notice instead
    // of a command.
    if (this.sealedUntil > ServerTime.serverTime) FloatEffect.upItems("还没攒够，过一阵再来");
    else answerAndClose(this.view, this.cfg);
  }
}

/** It takes an offering; its gift comes when the player leaves. */
class GodStatueEvent extends VQDiFengEventBase {
  override onClickBtn(): void {
    // Nothing is sent unless the price shown passes its check.
    if (this.view.ui.m_cost.check()) ask(this.view, eCmdType.waEvent, { value: [this.cfg.id, 0] });
  }

  override onWaEvent(): void {
    // The window stays open with the statue's answer in it, unlike the box, which closes itself.
    this.desc = "神像收下了供品，好像笑了一下。";
    this.view.ui.m_t0.play();
  }
}

/**
 * Holds classes, not instances, since each needs its view and event. Not every type has an entry,
 * fights among them, so a lookup can give undefined.
 */
export const eventHandlers: Partial<Record<number, typeof VQDiFengEventBase>> = {
  [DifengEventType.Reward]: RewardEvent,
  [DifengEventType.TreasureBox]: TreasureBoxEvent,
  [DifengEventType.ArtifactShow]: ArtifactShowEvent,
  [DifengEventType.CDEvent]: CDEvent,
  [DifengEventType.GodStatue]: GodStatueEvent,
};
