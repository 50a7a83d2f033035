/*
 * Presents a newly won pet over a nearly black screen: the figure before turning rays, then its
 * name, tags and story, and its data on paper below. The parts for name, skills and data come from
 * the pet's own module, so a change there shows here too.
 */
import { column, component, group, holder, loader, stack, type UI } from "../../../engine";
import { banner, bodyOnDark, dim, ground, part, screen } from "./VQCommon";
import { closingHint, turning, unveiling } from "./VQCommon/showcase";
import { namePlaque, petDataBox, skillList, tagList } from "./VQPet";

/**
 * Every `top` counts within a centred field of 1080 by 2160, so the parts keep their distances on
 * a screen of another shape. `turning` and `unveiling` take their targets by name; rename a child
 * and its string has to follow. Those targets have their pivot at the middle.
 */
export const UI_VQGetNewPetView = component(
  "VQGetNewPet",
  "VQGetNewPetView",
  screen({
    m_mask: dim(0.94),
    middle: group(
      { width: 1080, height: 2160, centerX: 0, centerY: 0 },
      {
        above: stack(
          { centerX: 0, top: 300, width: 1080, height: 600, touchable: false },
          {
            m_img_ray: loader("", {
              centerX: 0,
              centerY: 0,
              width: 1500,
              height: 1500,
              pivot: 0.5,
            }),
            m_light: part("light", { centerX: 0, centerY: 0, width: 900, height: 900, alpha: 0.7 }),
            m_spine: holder({ width: 480, height: 520, pivot: 0.5 }),
          },
        ),
        m_banner: banner("获得灵兽", "reward", {
          left: 0,
          right: 0,
          top: 110,
          fillX: false,
        }).with({
          pivot: 0.5,
          touchable: false,
        }),
        m_skills: skillList("column", { right: 50, top: 400 }),
        name: column(
          { centerX: 0, top: 890, gap: 14, touchable: false },
          { m_name: namePlaque(), m_list_tag: tagList(), m_story: bodyOnDark() },
        ),
        paper: ground(
          "dialog",
          { centerX: 0, top: 1140, width: 1036, padding: [56, 58] },
          { data: petDataBox() },
        ),
      },
    ),
    m_hint: closingHint(),
    turn: turning("m_img_ray"),
    unveil: unveiling("m_banner", "m_spine"),
  }),
);
export type UI_VQGetNewPetView = UI<typeof UI_VQGetNewPetView>;
