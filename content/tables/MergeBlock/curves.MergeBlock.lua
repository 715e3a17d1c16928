-- A color of a skin of merge-block, as six hex digits. Each number lies a golden angle further round the circle of hues than the one
-- before it, and they take turns in three brightnesses, so those that meet on a board stay apart.
function SkinDye(id, recipes, part)
  local recipe, number = recipes[math.floor(id / 100)], id % 100 - 1
  local lightness = ({ face = recipe.Light, side = recipe.Light / 2, ink = recipe.InkLight, edge = 1.08 - recipe.InkLight })[part]
  local hue = (recipe.Hue + number * 137.5) % 360
  local light = lightness + (number % 3 - 1) * 0.28 * math.min(lightness, 1 - lightness)
  local function channel(offset)
    local k = (offset + hue / 30) % 12
    local value = light - recipe.Strength * math.min(light, 1 - light) * math.max(-1, math.min(k - 3, 9 - k, 1))
    return math.floor(value * 255 + 0.5)
  end
  return string.format("%02x%02x%02x", channel(0), channel(8), channel(4))
end
