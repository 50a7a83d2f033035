/*
 * Fills one list with all levels of the vault, door rooms and boss rooms alike, from the config
 * tables and the player's info. It reads the info once, on enabling, and falls back to phase 0 and
 * level 0 without it.
 */
import { UI_VQQinLingLevelMapView } from "../../../../res/ui/VQQinLing";
import { FUIBase } from "../../../manager/FGUI";
import { VQMainLevelTbl, VQMonsterTbl, VQQinLingSettingTbl as Settings } from "../../../tbl";
import { portraitURL } from "../../VQChapterShow/portraitURL";
import { doorLife, fightAt, levelCount, roomTypeOf } from "../rules";
import { VQQinLingMgr } from "../VQQinLingMgr";
import { QinLingRoomType } from "../VQQinLingTypes";
import { roomBoss } from "./roomBoss";

/** All levels of the vault, and where the player stands. */
export class VQQinLingLevelMapView extends FUIBase<UI_VQQinLingLevelMapView> {
  static override ui = UI_VQQinLingLevelMapView;

  override onEnable(): void {
    const { serverPhase = 0, level = 0 } = VQQinLingMgr.ins.info ?? {};
    const finds = `${Settings.type2RewardGroup_num ?? 0}样里挑${Settings.type2RewardGroup_get ?? 0}样`;
    const levels = [...Array(levelCount()).keys()];
    const { m_list } = this.ui;
    m_list.setData(levels, (at, cell) => {
      const isDoor = roomTypeOf(at) === QinLingRoomType.BaoKu;
      const row = VQMainLevelTbl.getCfg(fightAt(serverPhase, at));
      const { monsters = [] } = roomBoss(serverPhase, at) ?? {};
      // A 0 in the group is an empty place, so the first real id gives the face: [0, 5, 7] shows
      // 5.
      const face = VQMonsterTbl.getCfg(monsters.find(Boolean) ?? 0)?.name;
      cell.m_icon.icon = isDoor ? "dynamic/sign/chest.png" : portraitURL(face);
      cell.m_name.text = `第${at + 1}层　${isDoor ? "宝库门" : (row?.name ?? "")}`;
      cell.m_note.text = isDoor ? `敲掉 ${doorLife(at)} 点，${finds}` : "两个人一起会会他";
      cell.m_rewards.show(at >= level && row ? row.reward : null);
      // 2 is passed, 1 is the player's own, 0 lies ahead: at level 3 the rows 2, 3 and 4 get 2, 1
      // and 0.
      cell.m_state.selectedIndex = at < level ? 2 : Number(at === level);
    });
    // With all levels done, level may lie one past the last row, hence the limit.
    m_list.scrollToView(Math.min(level, levels.length - 1));
  }
}
