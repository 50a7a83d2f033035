/*
 * Compares two places on the dog's road for the player: the rewards whose rate has changed, and
 * the boxes found only in the new place. Both places come in as table rows through onEnable, which
 * builds one list from them, with the rates first and the new boxes after. The button closes the
 * window, and its destruction sends POPUP_EXECUTE_COMPLETE.
 */
import { UI_VQHookRewardUpView } from "../../../res/ui/VQPartner";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { ItemMgr } from "../item/ItemMgr";
import { shownRate } from "../VQHangeUp/HangUpSource";
import { VQIdleRewardData } from "../VQIdleReward/VQIdleRewardData";
import type { PlaceChange } from "./VQHookRewardUpCtrl";

/** What an hour on the new road brings, beside the old. */
export class VQHookRewardUpView extends FUIBase<UI_VQHookRewardUpView> {
  static override ui = UI_VQHookRewardUpView;

  override onAwake(): void {
    this.ui.m_btn_ok.onClick(this, this.onClosePanel);
  }

  override onEnable({ before, now }: PlaceChange): void {
    const { ui } = this;
    ui.m_place.text = `${before.chaptername} → ${now.chaptername}`;
    const boxes = now.boxitem.filter((id) => !before.boxitem.includes(id));
    const [ratesBefore, ratesNow] = [before, now].map((place) =>
      VQIdleRewardData.ins.getReward(undefined, place),
    );
    // A count of 0 marks a row as a box, and the list callback tells the two sorts apart by that.
    // A reward at 100 before and 120 now is kept with old 100, one that the old place lacked gets
    // old 0, and an unchanged one drops out.
    const rows = [
      ...ratesNow
        .map(([key, count]) => ({
          key,
          count,
          old: ratesBefore.find(([other]) => other === key)?.[1] ?? 0,
        }))
        .filter(({ count, old }) => count !== old),
      ...boxes.map((key) => ({ key, count: 0, old: 0 })),
    ];
    ui.m_list.setData(rows, ({ key, count, old }, cell) => {
      const isBox = count === 0;
      cell.m_icon.url = ItemMgr.getItemIcon(key);
      cell.m_title.text = isBox ? `会捡到${ItemMgr.getItemName(key)}` : ItemMgr.getItemName(key);
      cell.m_old.text = isBox ? "" : `${shownRate(old)}/时`;
      cell.m_new.text = isBox ? "" : `${shownRate(count)}/时`;
      cell.m_isBox.selectedIndex = Number(isBox);
    });
  }

  override onDestroy(): void {
    E.ins.event(EventName.POPUP_EXECUTE_COMPLETE);
  }
}
