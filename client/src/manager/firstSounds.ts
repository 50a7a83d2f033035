/** The effects of a first evening, in the order in which they come. */
export const firstSounds: readonly string[] = [
  ...["way_title", "ui_tap", "ui_page", "voice_dog", "fight_fall", "gain_fly", "luck_rise"],
  ...["gain_way", "craft_wear", "gain_new1", "way_chest", "gain_ding", "way_door", "ui_close"],
  ...["voice_puppet", "fight_boss", "fight_banner", "fight_swing", "fight_hit", "fight_crit"],
  ...["fight_spell", "fight_heal", "end_won", "gain_reward", "luck_star", "gain_level"],
  ...["end_lost", "craft_anvil", "luck_one", "luck_many", "gain_new2", "gain_great"],
  "fight_summon",
].map((name) => `dynamic/sound/sfx/${name}.wav`);
