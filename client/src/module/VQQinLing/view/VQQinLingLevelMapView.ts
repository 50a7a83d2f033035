import { UI_VQQinLingLevelMapView } from "../../../../res/ui/VQQinLing";
import { FUIBase } from "../../../manager/FGUI";
import { VQMainLevelTbl } from "../../../tbl";
import { doorLife, fightAt, levelCount, roomTypeOf } from "../rules";
import { VQQinLingMgr } from "../VQQinLingMgr";
import { QinLingRoomType } from "../VQQinLingTypes";

/** All levels of the vault, and where the player stands. */
export class VQQinLingLevelMapView extends FUIBase<UI_VQQinLingLevelMapView> {
  static override ui = UI_VQQinLingLevelMapView;

  override onEnable(): void {
    const { serverPhase = 0, level = 0 } = VQQinLingMgr.ins.info ?? {};
    const levels = [...Array(levelCount()).keys()];
    const { m_list } = this.ui;
    m_list.setData(levels, (at, cell) => {
      const isDoor = roomTypeOf(at) === QinLingRoomType.BaoKu;
      const row = VQMainLevelTbl.getCfg(fightAt(serverPhase, at));
      cell.m_icon.icon = `dynamic/sign/${isDoor ? "chest" : "boss"}.png`;
      cell.m_name.text = `第${at + 1}层　${isDoor ? "宝库门" : (row?.name ?? "")}`;
      cell.m_note.text = isDoor ? `敲掉 ${doorLife(at)} 点就开` : "两个人一起会会他";
      cell.m_rewards.show(at >= level && row ? row.reward : null);
      cell.m_state.selectedIndex = at < level ? 2 : Number(at === level);
    });
    m_list.scrollToView(Math.min(level, levels.length - 1));
  }
}
