/*
 * Fills the window that presents one find. Picture and words come from the table row of the story,
 * rewards and the optional cost from the caller. No command is sent from here: the button closes
 * the window and then runs onOk, if there is one.
 */
import { UI_VQWaBaoFindView } from "../../../res/ui/VQWaBao";
import { FUIBase } from "../../manager/FGUI";
import { VQWaBaoSpecialTbl } from "../../tbl";
import type { Find } from "./finds";

/** A find with its story. What it gives has been booked, unless its button is still to do something. */
export class VQWaBaoFindView extends FUIBase<UI_VQWaBaoFindView> {
  static override ui = UI_VQWaBaoFindView;
  override openSoundId = 30033;

  override onEnable({ story, rewards, cost, onOk }: Find): void {
    const { ui } = this;
    const row = VQWaBaoSpecialTbl.getCfg(story);
    ui.m_ribbon.title = onOk ? "许愿" : "挖到了";
    ui.m_picture.url = pictureOf(row?.picture ?? "");
    ui.m_name.text = row?.name ?? "";
    ui.m_word.text = row?.word ?? "";
    ui.m_list.show(rewards);
    ui.m_cost.visible = cost !== undefined;
    if (cost) ui.m_cost.show(cost);
    ui.m_btn_ok.title = row?.buttonWord ?? "";
    ui.m_btn_ok.setClick(() => {
      this.close();
      onOk?.();
    });
  }
}

/**
 * A picture with a slash is a path under dynamic, so "a/b" gives dynamic/a/b.png; a bare name is
 * taken as an item icon.
 */
const pictureOf = (picture: string): string =>
  picture.includes("/") ? `dynamic/${picture}.png` : `dynamic/icon/item/${picture}.png`;
