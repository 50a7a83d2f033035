/*
 * Shows one event with the companion's line from its dialog row and leaves the rest to a handler
 * chosen by the event's type. onEnable fills the scene, builds the handler and calls refresh; a
 * later reply for the same event runs refresh again and then tells the handler. refresh sets
 * rewards, cost and buttons by whether the event is completed. The main button is wired once in
 * onAwake, before a handler exists, so it looks the handler up at the tap.
 */
import { UI_VQDiFengEventView } from "../../../../res/ui/VQDifeng";
import { FUIBase } from "../../../manager/FGUI";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { VQDifengDialogTbl, type VQDifengEventTbl } from "../../../tbl";
import { bustOf } from "../../VQDialog/bustOf";
import { VQDifengCtr } from "../VQDifengCtr";
import { showScene } from "./eventLook";
import { eventHandlers, VQDiFengEventBase } from "./VQDiFengEventBase";

/** An event and a companion's word on it; the handler of its kind does the rest. */
export class VQDiFengEventView extends FUIBase<UI_VQDiFengEventView> {
  static override ui = UI_VQDiFengEventView;

  private handler: VQDiFengEventBase | undefined;
  private event: VQDifengEventTbl | undefined;

  override onAwake(): void {
    this.ui.m_btn.onClick(this, () => this.handler?.onClickBtn());
    this.ui.m_btn_leave.onClick(this, this.onClosePanel);
  }

  override onEnable(event: VQDifengEventTbl): void {
    const talk = VQDifengDialogTbl.getCfg(event.id);
    this.event = event;
    showScene(this.ui, event);
    this.ui.m_words.text = talk?.dialog ?? "";
    this.ui.m_speaker.icon = talk ? bustOf({ origin: talk.origin, emojiArr: null }) : "";
    this.ui.m_btn.title = talk?.button1Name ?? "收下";
    // A type without an entry gets the base class. The handler has to be in place before refresh,
    // which calls it.
    this.handler = new (eventHandlers[event.type] ?? VQDiFengEventBase)(this, event);
    this.handler._onAwake();
    this.refresh(event);
    E.ins.on(EventName.VQ_DIFENG_DATA_CHANGE, this, (_, msg, inv) => {
      // The same signal reports other events and changes without an inventory; value2[1] holds the
      // id of the event that was answered.
      if (!inv || msg?.value2[1] !== event.id) return;
      this.refresh(event);
      this.handler?.onWaEvent(msg, inv);
    });
  }

  override onDestroy(): void {
    this.handler?.onDestroy();
  }

  protected override redraw(): void {
    if (this.event) this.refresh(this.event);
  }

  private refresh(event: VQDifengEventTbl): void {
    const { ui } = this;
    const isCompleted = VQDifengCtr.ins.isCompleted(event.id);
    // An open event without a second button name gets an empty title, and that hides the button
    // below.
    const leave = isCompleted ? "离开" : (VQDifengDialogTbl.getCfg(event.id)?.button2Name ?? "");
    ui.m_rewards.show(event.reward, { claimed: isCompleted });
    ui.m_cost.show(event.cost);
    ui.m_cost.visible = !isCompleted && !!event.cost;
    ui.m_btn.visible = !isCompleted;
    ui.m_btn_leave.set({ title: leave, visible: leave !== "" });
    if (isCompleted) this.handler?.loadBg();
    this.handler?.refresh(isCompleted);
  }
}
