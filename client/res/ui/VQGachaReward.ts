/*
 * Shows the prizes of a draw as a grid of cards under a banner, with buttons to draw one or ten
 * more. `turning` and `unveiling` are given their children by name, so renaming `rays`, `m_win` or
 * `m_list_reward` means changing those strings too.
 */
import { column, component, group, list, row, type UI } from "../../../engine";
import { banner, dim, part, priceButton, screen, strip, tick } from "./VQCommon";
import { closingHint, turning, unveiling } from "./VQCommon/showcase";
import { PRIZE, PrizeCard } from "./VQGacha";

/** The result of a draw, from which one draws again. */
export const UI_VQGachaRewardView = component(
  "VQGachaReward",
  "VQGachaRewardView",
  screen({
    m_mask: dim(0.92),
    middle: group(
      { width: 1080, height: 2160, centerX: 0, centerY: 0 },
      {
        rays: part("rays", { centerX: 0, centerY: -220, width: 1500, height: 1500, pivot: 0.5 }),
        m_list_reward: list(PrizeCard, {
          layout: "flow",
          columns: 5,
          justify: "center",
          x: 40,
          y: 560,
          width: 1000,
          maxHeight: 4 * PRIZE.height,
          lineGap: 44,
          padding: [30, 0],
        }),
      },
    ),
    m_win: banner("抽到了", "reward", { left: 0, right: 0, centerY: -640 }).with({
      pivot: 0.5,
      touchable: false,
    }),
    foot: column(
      { left: 0, right: 0, bottom: 240, gap: 26 },
      {
        m_count: strip("", { markup: true }),
        m_btn_skip: tick("跳过动画", { dark: true }),
        buttons: row(
          { gap: 40 },
          {
            m_btn_one: priceButton("再抽1次", { kind: "blue", width: 400, height: 144 }),
            m_btn_ten: priceButton("再抽10次", { width: 400, height: 144 }),
          },
        ),
      },
    ),
    hint: closingHint(),
    turn: turning("rays"),
    unveil: unveiling("m_win", "m_list_reward"),
  }),
);
/**
 * Five cards take 5 * 196 = 980 of the list's 1000, so a card can't grow much before a row breaks.
 * Ten prizes make two rows, 2 * 236 + 44 = 516 high before padding.
 */
export type UI_VQGachaRewardView = UI<typeof UI_VQGachaRewardView>;
