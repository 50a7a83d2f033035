export const LoginConst = {
  tips: "config/loading.json",
  npcs: "config/npcs.json",
  errors: "config/errorcord.json",
  gameNotices: "config/VQ_gamenotice.json",
  serverGroups: "config/VQ_serverGroup.json",
  serverNames: "config/VQ_serverList.json",
  /** Every published file with its version. */
  manifest: "version.json",
  debugConsole: "libs2/min/console.js",
  music: "dynamic/sound/music/login.mp3",
  musicVolume: 0.6,
  click: "dynamic/sound/sfx/ui_tap.wav",
} as const;

export const LoginStatic = {
  /** The login script's own version. */
  versionNum: "2",
} as const;
