/** Red, green and blue offsets, then red, green and blue multipliers. */
export type ColorFrame = [number, number, number, number, number, number];

/** The game's tuning: the same wherever the game is served. */
export const gameSetting = {
  /** Sound-table ids among which a fight's music is picked. */
  BATTLE_RANDOM_BG_MUSIC: [104, 207],
  ROUND_MAX: 30,
  /** The speed button's steps; from the third on they need a privilege. */
  combatSpeeds: [1, 2, 3],
  /** Seconds that the start view stays before the first turn. */
  combatStartDelay: 2,
  /** The camera's zoom with one to four rows in use. */
  combatZooms: [1, 1, 0.7, 0.55],
  combatZoomBegin: 1.3,
  /** How far beyond its place an actor starts its entrance. */
  combatEnterStageDist: 600,
  combatLinkWidth: 100,
  shakeAngleMax: 2,
  shakeXOffsetMax: 8,
  shakeYOffsetMax: 12,
  noiseFadeSpeed: 3,
  noiseFrequency: 18,
  /** The flash of a hit: white, then fading back. */
  FLASH_COLOR_FRAMES: [
    [160, 160, 160, 1, 1, 1],
    [70, 70, 70, 1, 1, 1],
    [0, 0, 0, 1, 1, 1],
  ] as ColorFrame[],
  /** Updates that each colour frame lasts. */
  FLASH_FRAME_TIME: 2,
  DIZZY_VFX: "dynamic/combatVFX/plain_dizzy.sk",
  FROZEN_VFX: "dynamic/combatVFX/ice_block.sk",
  /** Added to the top of a figure to place its bar and numbers; below 0 is higher. */
  hpBarOffset: -20,
  DROP_INIT_POINT_OFFY: 30,
  DROP_MAP_CIRCLE_RADIUS: 90,
  /** The world's time scale while exploring automatically. */
  AUTO_EXPLORE_SPEED: 2,
  CAMPSITE_ROLE_SCALE: 1,
  /** The role-talent nodes, one of each element, that open the pets' halo. */
  PET_HALO_OPEN_CONDITION: [1103, 2103, 3103],
  GUILD_MAP_SCALE_RANGE: [0.6, 1.2] as [min: number, max: number],
  /** Degrees a second. */
  ADVENTURE_OPEN_LOCK_POINTER_SPEED: 120,
  ADVENTURE_OPEN_LOCK_POINTER_ROTATION_MIN: -60,
  ADVENTURE_OPEN_LOCK_POINTER_ROTATION_MAX: 60,
};
