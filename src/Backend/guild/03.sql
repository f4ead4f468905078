ALTER TABLE guild ADD COLUMN renamed_at bigint NOT NULL DEFAULT 0;

-- What a member had done to the boss when his last season ended.
ALTER TABLE guild_member ADD COLUMN last_damage bigint NOT NULL DEFAULT 0;
ALTER TABLE guild_member ADD COLUMN last_damage_season bigint NOT NULL DEFAULT 0;
