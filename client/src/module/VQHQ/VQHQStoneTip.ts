/*
 * Describes one kind of soul stone by its cfgId: its colour, size and quality, what it gives on
 * the player's present plate, and how many he has. The props depend on how far the plate of that
 * colour has come, so the same stone can show other values later.
 */
import { UI_VQHQStoneTip } from "../../../res/ui/VQHQ/plate";
import { DC } from "../../manager/DataCenter";
import { FUIBase } from "../../manager/FGUI";
import { VQHQ2StoneLevelTbl, VQHQ2StoneTbl, VQPropTbl } from "../../tbl";
import { COLOURS, getHPProp } from "./rules/props";
import { stoneURL } from "./soulLook";

/**
 * In the order of the colours, which count from 1: colour 2 reads NAMES[1].
 */
const NAMES = ["蓝魂石", "红魂石", "绿魂石"];

/** What a soul stone gives on the player's plate. */
export class VQHQStoneTip extends FUIBase<UI_VQHQStoneTip> {
  static override ui = UI_VQHQStoneTip;
  override beginsAnew = true;

  override onEnable(cfgId: number): void {
    const { m_tip: tip } = this.ui;
    const row = VQHQ2StoneTbl.getCfg(cfgId);
    // The first colour whose rate is 1 is taken; a stone without a row or without such a rate is
    // shown in the first colour.
    const colour = COLOURS.find((one) => row?.appear_rate[one - 1] === 1) ?? COLOURS[0];
    const { hsfDic, stoneDic } = DC.selfVo.vq_horcruxData;
    // Without a plate of this colour, level 1 is used.
    const { square = 1 } = VQHQ2StoneLevelTbl.getCfg(hsfDic[colour]?.lv ?? 1) ?? {};
    const cells = row?.number ?? 0;
    tip.m_icon.url = stoneURL(cfgId, colour);
    tip.m_name.text = NAMES[colour - 1];
    tip.m_tipBg.quality = row?.quality ?? 1;
    tip.m_cells.m_value.text = `${cells}格`;
    // Worked out for as many cells as the stone covers, and without the full plate's share.
    tip.m_list.setData(
      Object.entries(getHPProp(colour, square, cells, false)),
      ([key, value], cell) => {
        cell.m_line.title = VQPropTbl.getName(key);
        cell.m_line.m_value.text = `+${VQPropTbl.convertPropValueToText(key, value)}`;
      },
    );
    // Stones are single records, so those of the same cfgId are counted.
    const held = Object.values(stoneDic).filter((stone) => stone.cfgId === cfgId).length;
    tip.m_bag.m_value.text = `${held}枚`;
  }
}
