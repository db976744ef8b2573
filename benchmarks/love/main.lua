-- The same 5,000 turned pictures as in benchmarks/canvas.cpp.
local sheet = love.graphics.newImage(love.image.newImageData(128, 32))
local part = love.graphics.newQuad(32, 0, 32, 32, 128, 32)
local batch = love.graphics.newSpriteBatch(sheet, 5000, "stream")
local things = {}
for i = 1, 5000 do
  things[i] = { love.math.random() * 1280, love.math.random() * 720, love.math.random() * 2 * math.pi }
end

local function plain()
  for i = 1, #things do
    local thing = things[i]
    love.graphics.draw(sheet, part, thing[1], thing[2], thing[3], 2.24, 2.24, 16, 32)
  end
end

local function batched()
  batch:clear()
  for i = 1, #things do
    local thing = things[i]
    batch:add(part, thing[1], thing[2], thing[3], 2.24, 2.24, 16, 32)
  end
end

local function median(work)
  local times = {}
  for i = 1, 50 do
    love.graphics.clear()
    local start = love.timer.getTime()
    work()
    times[i] = love.timer.getTime() - start
    love.graphics.flushBatch()
  end
  table.sort(times)
  return times[25] * 1e6
end

print(string.format("LÖVE, 5,000 turned pictures: %.0f us drawn plainly, %.0f us in a SpriteBatch",
                    median(plain), median(batched)))
love.event.quit()
