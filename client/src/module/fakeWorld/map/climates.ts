/** The air of a land: its dark, and what floats through it. */
export interface Climate {
  /** What the dark leaves of a colour. */
  ambient: string;
  motes: {
    count: number;
    /** Design pixels a second, and how far each swings across its way. */
    speed: readonly [x: number, y: number];
    swing: number;
    /** Degrees a second. */
    spin?: number;
    /** They come and go like sparks. */
    blinks?: boolean;
  };
}

export const climates: Record<string, Climate | undefined> = {
  tomb: { ambient: "#4A6490", motes: { count: 22, speed: [6, -14], swing: 26, blinks: true } },
  bamboo: { ambient: "#486888", motes: { count: 12, speed: [-46, 70], swing: 60, spin: 70 } },
  forest: { ambient: "#426890", motes: { count: 20, speed: [10, -8], swing: 70, blinks: true } },
  river: { ambient: "#426C9C", motes: { count: 16, speed: [0, -56], swing: 22 } },
  desert: { ambient: "#585C94", motes: { count: 26, speed: [260, 60], swing: 14, blinks: true } },
  snow: { ambient: "#4C68A4", motes: { count: 40, speed: [-28, 96], swing: 34, spin: 30 } },
  volcano: { ambient: "#605474", motes: { count: 28, speed: [18, -110], swing: 30, blinks: true } },
  sky: { ambient: "#6478B4", motes: { count: 14, speed: [70, 34], swing: 50, spin: 50 } },
};

/** The land of a row of the room table. */
export const landOf = ({ bg }: { bg: string }): string => bg.replace(/^view-/, "");
