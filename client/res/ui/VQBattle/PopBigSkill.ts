import { component, group, image, loader, transition } from "../../../../engine";

/** The icon of a great skill springs up, shines for a moment and floats away. */
export const PopBigSkill = component(
  "VQBattle",
  "PopBigSkill",
  group(
    { width: 0, height: 0, touchable: false },
    {
      m_comp: component(
        "VQBattle",
        "PopBigSkillIcon",
        group(
          { width: 192, height: 192, pivot: 0.5 },
          {
            m_blink: loader("", { inset: -80 }),
            ring: image("dynamic/part/skillButton.png", { inset: 0 }),
            m_icon: loader("", { inset: 32 }),
          },
        ),
      ).with({ x: -96, y: -96 }),
      m_t0: transition([
        { target: "m_comp", duration: 0.25, from: { scale: 0.2, alpha: 0 }, ease: "backOut" },
        {
          target: "m_comp",
          at: 0.7,
          duration: 0.3,
          to: { offsetY: -80, alpha: 0 },
          ease: "quadIn",
        },
      ]),
    },
  ),
);
