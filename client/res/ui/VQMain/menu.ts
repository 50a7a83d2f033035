import { component, grid, group, stack, transition, type UI } from "../../../../engine";
import type { VQMenuComp } from "../../../src/module/VQMain/view/menu/VQMenuComp";
import { dim, part, roundButton } from "../VQCommon";
import { gatedEntrance } from "../VQMainFunction";
import { PACKAGE } from "./drawings";

export const VQMenuContent = component(
  PACKAGE,
  "VQMenuContent",
  stack(
    { padding: [64, 64, 96, 64], opaque: true },
    {
      bg: part("plaque", { inset: 0 }),
      entrances: grid(
        { columns: 3, gap: 68, lineGap: 76 },
        {
          m_rankBtn: gatedEntrance("排行", "ranking"),
          m_daily: gatedEntrance("每日", "checklist"),
          m_btnMonthCard: gatedEntrance("特权卡", "monthlyCard"),
          m_btnActivity: gatedEntrance("活动", "lantern"),
          m_tianTianFanLi: gatedEntrance("天天返利", "redPacket"),
          m_tianTianFanLi2: gatedEntrance("连充返利", "moneyTree"),
        },
      ),
      m_closeBtn: roundButton("close", 84, { right: -14, top: -30 }),
    },
  ),
);

export const UI_VQMenuComp = component(
  PACKAGE,
  "VQMenuComp",
  group(
    { inset: 0 },
    {
      m_mask: dim(0.4),
      m_content: VQMenuContent.with({ right: 36, top: 250, pivotX: 0.9, pivotY: 0 }),
      m_t0: transition([
        { target: "m_content", duration: 0.22, from: { scale: 0.7, alpha: 0 }, ease: "backOut" },
      ]),
    },
  ),
);
export type UI_VQMenuComp = UI<typeof UI_VQMenuComp>;

export const menu = UI_VQMenuComp.as<VQMenuComp>();
